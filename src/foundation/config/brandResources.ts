/**
 * All that differs between the brands, besides the origin code, by group and key. Name the members in full
 * (`brandResources.image.Power_24px`): what nobody names so is left out of the build.
 */
export * as brandResources from './brand/resources'
