type Referring = { id: string; refIds?: string[] }

const isReferring = ({ refIds }: Referring) => Array.isArray(refIds) && refIds.length > 0

/** Ids of the items that take their picture from another one. */
export const collectRefIds = (items: Referring[] = []) => items.filter(isReferring).map(({ id }) => id)
