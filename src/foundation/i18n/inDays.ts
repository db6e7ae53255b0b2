import { currentLocale } from './localeNavigation'

/** "tomorrow", "in 5 days", as people say it in their language. */
export const inDays = (days: number): string =>
  new Intl.RelativeTimeFormat(`${currentLocale()}-u-nu-latn`, { numeric: 'auto' }).format(days, 'day')
