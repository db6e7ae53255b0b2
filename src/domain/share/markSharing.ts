/** Analytics reads this when the page goes out of sight: the user went on to another app to share. */
export function markSharing(): void {
  localStorage.setItem('isSharing', 'true')
}
