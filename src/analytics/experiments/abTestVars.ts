/*
 * Turns a table of experiment variables and their possible values into one object with a small
 * reader for each variable. sync asks the service and remembers its reply in memory, and get
 * returns that reply without waiting. Code that uses get alone sees the default until some sync
 * has been answered.
 */
import { askService } from './abVariableReader'

/**
 * The values are strings, so comparing a variable with the number 1 would not match.
 */
export enum CreditsTestVariant {
  NONE = '1',
  BUTTON = '2',
  SWITCH = '3',
}

const CANCEL_RETAIN = ['continuous_subscription', 'other'] as const
const LOADING_TEST = ['Online', 'TestA', 'TestB', 'TestC'] as const
/**
 * 'Test' comes first and is therefore the default for the variables that use this list, whereas
 * is_video_fullscreen starts with 'Online'. Reordering a list changes what users get without an
 * answer.
 */
const NON_ORGANIC = ['Test', 'Online'] as const
const CREDITS_TEST = [CreditsTestVariant.NONE, CreditsTestVariant.BUTTON, CreditsTestVariant.SWITCH] as const

/** The values of each variable; the first one holds until the service says otherwise. */
const VALUES = {
  share_image_display: ['image_link', 'web_card'],
  video_show_type: ['top_carousel', 'other'],
  is_display_topbanner: [false, true],
  is_fullplay_speedup: [true, false],
  copywriting_test: ['online', 'experiment'],
  cancel_subscribe_retain_a: CANCEL_RETAIN,
  cancel_subscribe_retain_b: CANCEL_RETAIN,
  cancel_subscribe_retain_small_person: CANCEL_RETAIN,
  cancel_subscribe_retain_common: CANCEL_RETAIN,
  loading_test_ID_IN: LOADING_TEST,
  loading_test_ID_RI: LOADING_TEST,
  loading_test_ID_PH: LOADING_TEST,
  loading_test_ID_MYS: LOADING_TEST,
  loading_test_ID_OTH: LOADING_TEST,
  non_organic_IN: NON_ORGANIC,
  non_organic_RI: NON_ORGANIC,
  non_organic_ID_OTH: NON_ORGANIC,
  is_video_fullscreen: ['Online', 'Test'],
  credits_test_all: CREDITS_TEST,
  credits_test_all_old: CREDITS_TEST,
} as const

type AbTestVar<Value> = {
  readonly default: Value
  /** What the service has said so far, else the default. */
  get: () => Value
  /** Asks the service until it has answered once. */
  sync: () => Promise<Value>
}

/**
 * Gives each variable the union of its listed values, so is_display_topbanner is a boolean and
 * copywriting_test is 'online' or 'experiment'.
 */
type AbTestVars = { readonly [Name in keyof typeof VALUES]: AbTestVar<(typeof VALUES)[Name][number]> }

function createVariable<Value>(name: string, defaultValue: Value): AbTestVar<Value> {
  // The answer is wrapped so that false, or even undefined, still counts as a reply.
  let reply: { answer: Value } | undefined
  return {
    default: defaultValue,
    get: () => (reply ? reply.answer : defaultValue),
    sync: async () => {
      // Once there is a reply, no further question is sent. Silence gives undefined, so the
      // default is returned for now and the next sync asks again.
      reply ??= await askService<Value>('getVar', name, defaultValue)
      return reply ? reply.answer : defaultValue
    },
  }
}

/** The experiments' variables: `await abTestVars.credits_test_all.sync()`. */
export const abTestVars = Object.fromEntries(
  Object.entries(VALUES).map(([name, [defaultValue]]) => [name, createVariable(name, defaultValue)]),
) as unknown as AbTestVars
