import type { FormDraftState } from '#/domain/build/form/formDraft'

/** A picture is on its way, or its faces are being looked for: nothing else can begin. */
export const isChangingPicture = ({ coming }: FormDraftState): boolean => Object.keys(coming).length > 0
