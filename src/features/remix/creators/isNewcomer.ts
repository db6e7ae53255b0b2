import type { DateText } from '#/foundation/api/records/common'

/** Since then there has been a creator center. */
const OPENED: DateText = '2025-09-23 00:00:00'

/** Both are the server's wall-clock times: whatever zone they are read in, their order is the same. */
const timeOf = (date: DateText) => Date.parse(date.replace(' ', 'T'))

/** Whoever came after the creator center had opened hears of apps first; the others know those. */
export const isNewcomer = (createDate: DateText = ''): boolean => timeOf(createDate) > timeOf(OPENED)
