import { currentLocale } from './localeNavigation'

/** A whole number as people write it in their language, in the digits that all our numbers have. */
export const formatNumber = (value: number): string =>
  new Intl.NumberFormat(`${currentLocale()}-u-nu-latn`).format(value)
