const loads = new Map<string, Promise<void>>()

/** Adds an outside script once; after a failure the next call tries again. */
export function loadScript(url: string, id: string): Promise<void> {
  const earlier = loads.get(url)
  if (earlier) return earlier

  const load = new Promise<void>((resolve, reject) => {
    const script = Object.assign(document.createElement('script'), { id, src: url, async: true })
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
