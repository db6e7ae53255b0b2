import { currentLocale } from './localeNavigation'

/** A day as people write it in their language, such as "Nov 23, 2027", in the digits that all our numbers have. */
export const formatDay = (time: number): string =>
  new Intl.DateTimeFormat(`${currentLocale()}-u-ca-gregory-nu-latn`, { dateStyle: 'medium' }).format(time)
