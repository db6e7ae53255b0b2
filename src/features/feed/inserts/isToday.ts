/**
 * Compares calendar days in local time; null, undefined and invalid dates give false.
 */
export const isToday = (date: Date | string | number | null | undefined): boolean =>
  date !== null && date !== undefined && new Date(date).toDateString() === new Date().toDateString()
