/** The event says everything; callers pass an empty object. */
export type NoProperties = Record<string, never>
