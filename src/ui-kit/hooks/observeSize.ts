type Callback = (element: HTMLElement) => void

const callbacks = new WeakMap<Element, Callback>()
let observer: ResizeObserver | undefined

/**
 * Calls back in the frame after the element has changed its size. Not at once: whatever moves the page while the
 * browser reports sizes makes it complain of a loop.
 */
export function observeSize(element: HTMLElement, callback: Callback): () => void {
  observer ??= new ResizeObserver(entries => {
    requestAnimationFrame(() => {
      for (const { target } of entries) callbacks.get(target)?.(target as HTMLElement)
    })
  })
  callbacks.set(element, callback)
  observer.observe(element)
  return () => {
    callbacks.delete(element)
    observer?.unobserve(element)
  }
}
