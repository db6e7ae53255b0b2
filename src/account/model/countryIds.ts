/** The countries that some offers and tests are made for, as accounts name them. */
export const COUNTRY_IDS = {
  india: '1821486038686658562',
  indonesia: '1821485970348863490',
  philippines: '1821486144869658625',
  /** Nobody has written down which one it is. */
  fourth: '1821505920119730178',
}
