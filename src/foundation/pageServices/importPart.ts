const fetched = new Map<string, Promise<void>>()

let isGone = false
/** Whether a new release has taken away what this page still needs. Then only loading the page anew helps. */
export const isReleaseGone = () => isGone

const failure = (url: string) => new Error(`Failed to fetch dynamically imported module: ${url}`)

/** Leaves the file in the browser's cache. A link that fetches ahead would keep a failure for the import. */
async function fetchScript(url: string): Promise<void> {
  const reply = await fetch(url).catch(() => undefined)
  isGone ||= reply?.status === 404
  if (!reply?.ok) throw failure(url)
  await reply.arrayBuffer()
}

function fetchStyles(href: string): Promise<void> {
  const link = Object.assign(document.createElement('link'), { rel: 'stylesheet', crossOrigin: '', href })
  return new Promise((resolve, reject) => {
    link.addEventListener('load', () => resolve())
    link.addEventListener('error', () => {
      link.remove()
      reject(failure(href))
    })
    document.head.append(link)
  })
}

async function fetchFile(url: string): Promise<void> {
  // The page itself names what it starts with.
  if (document.querySelector(`link[href="${url}"], script[src="${url}"]`)) return
  await (url.endsWith('.css') ? fetchStyles(url) : fetchScript(url))
}

function fetchOnce(url: string): Promise<void> {
  const running = fetched.get(url)
  if (running) return running
  const fetching = fetchFile(url).catch(error => {
    fetched.delete(url)
    throw error
  })
  fetched.set(url, fetching)
  return fetching
}

/**
 * Every `import()` of the build goes through here, with the files that it needs. Browsers never ask again for a module
 * that got lost once, until the page is loaded anew. So the files are fetched first, which can be tried again, and
 * imported when they are here.
 */
export async function importPart<Part>(load: () => Promise<Part>, files: string[] = []): Promise<Part> {
  await Promise.all(files.map(file => fetchOnce(`/${file}`)))
  return load()
}
