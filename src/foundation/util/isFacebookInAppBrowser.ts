/**
 * Searches the user agent for the marks of Facebook's in-app browser, in any letter case.
 */
export function isFacebookInAppBrowser(): boolean {
  return /FBAN|FBAV/i.test(navigator.userAgent)
}
