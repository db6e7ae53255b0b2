/** Whether a date lies after a limit. Both are times without a zone, so they mean the device's own clock. */
export const isAfterUtc = (limit: string, date: string): boolean => Date.parse(date) > Date.parse(limit)
