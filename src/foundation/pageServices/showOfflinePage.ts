const OFFLINE_PAGE = '/offline.html'

/**
 * Covers the page when the client itself can't load. The service worker keeps a copy of the offline page;
 * without one the splash stays until the connection is back.
 */
export async function showOfflinePage(): Promise<void> {
  const response = await fetch(OFFLINE_PAGE).catch(() => undefined)
  if (!response?.ok) {
    window.addEventListener('online', () => window.location.reload(), { once: true })
    return
  }
  const frame = document.createElement('iframe')
  frame.srcdoc = await response.text()
  frame.title = document.title
  // Above the splash.
  frame.style.cssText = 'position:fixed;inset:0;width:100%;height:100%;border:0;z-index:10000001'
  document.body.append(frame)
}
