const OFFLINE_PAGE = '/offline.html'

const isServerReachable = () =>
  fetch('/', { method: 'HEAD', cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )

/**
 * Covers the page when the client itself can't start. The service worker keeps a copy of the offline page; without one
 * the splash stays until the connection is back. Where the server can be reached it is not the connection that failed:
 * the page says so, and the console names the error.
 */
export async function showFailurePage(error: unknown): Promise<void> {
  const [response, isReachable] = await Promise.all([
    fetch(OFFLINE_PAGE).catch(() => undefined),
    isServerReachable(),
  ])
  // Thrown where nobody catches it: the console of a build shows nothing else, and the error reports hear of it.
  if (isReachable) {
    setTimeout(() => {
      throw error
    })
  }
  if (!response?.ok) {
    window.addEventListener('online', () => window.location.reload(), { once: true })
    return
  }
  const frame = document.createElement('iframe')
  frame.srcdoc = await response.text()
  frame.title = document.title
  frame.dataset.reason = isReachable ? 'failed' : 'offline'
  // Above the splash.
  frame.style.cssText = 'position:fixed;inset:0;width:100%;height:100%;border:0;z-index:10000001'
  document.body.append(frame)
}
