/** The address in a share text, marked as read from a poster. */
export function posterLink(shareUrl: string): string {
  const link = shareUrl.split('\n')[1] ?? shareUrl
  return `${link}${link.includes('?') ? '&' : '?'}qr=true`
}
