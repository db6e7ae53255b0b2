/** What may be shown in a frame: web pages and our own paths. Anything else could run as a part of the client. */
export function readFrameUrl(src: string): { url: string; isOwn: boolean } | undefined {
  if (!URL.canParse(src, location.href)) return undefined
  const url = new URL(src, location.href)
  if (url.protocol !== 'https:' && url.protocol !== 'http:') return undefined
  return { url: url.href, isOwn: url.origin === location.origin }
}
