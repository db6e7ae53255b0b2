const loads = new Map<string, Promise<void>>()

/**
 * Adds an outside script once; after a failure the next call tries again. With the hash of what is to be run, nothing else
 * runs.
 */
export function loadScript(url: string, id: string, integrity?: string): Promise<void> {
  const earlier = loads.get(url)
  if (earlier) return earlier

  const load = new Promise<void>((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { id, src: url, async: true })
    if (integrity) Object.assign(script, { integrity, crossOrigin: 'anonymous' })
    script.onload = () => resolve()
    script.onerror = () => {
      script.remove()
      loads.delete(url)
      reject(new Error(`${id} could not be loaded`))
    }
    document.head.append(script)
  })
  loads.set(url, load)
  return load
}
