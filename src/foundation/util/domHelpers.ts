import { type RefObject, useEffect } from 'react'
import { ElementId } from '#/foundation/markers'
import { platform } from '#/foundation/platform/platform'

interface Stoppable {
  stopPropagation?: () => void
  preventDefault?: () => void
}

export function stopEvent(event?: Stoppable): void {
  try {
    event?.stopPropagation?.()
    event?.preventDefault?.()
  } catch (error) {
    console.error(error)
  }
}

/**
 * iOS shows the keyboard only for a field that takes the focus during the tap. This one does; whatever opens takes it
 * over from there.
 */
export function summonKeyboard(): void {
  if (!platform.isIos) return
  const input = document.getElementById(ElementId.hiddenFocusInput) ?? createHiddenInput()
  input.focus()
}

function createHiddenInput(): HTMLInputElement {
  const input = document.createElement('input')
  input.id = ElementId.hiddenFocusInput
  input.tabIndex = -1
  input.ariaHidden = 'true'
  input.style.cssText = 'position:absolute;left:-9999px;top:0;z-index:-9999;width:0;height:0'
  document.body.append(input)
  return input
}

export function isInViewport(element: Element): boolean {
  const { top, left, bottom, right } = element.getBoundingClientRect()
  return top >= 0 && left >= 0 && bottom <= window.innerHeight && right <= window.innerWidth
}

type Target = Element | null | undefined | RefObject<Element | null> | (() => Element | null | undefined)

/** Tells when an element comes into view. New values of any argument make a new observer. */
export function useIntersectionObserver(
  callback: (entries: IntersectionObserverEntry[]) => void,
  target: Target,
  options?: IntersectionObserverInit,
): void {
  useEffect(() => {
    const element = resolveTarget(target)
    if (!element) return
    const observer = new IntersectionObserver(callback, options)
    observer.observe(element)
    return () => observer.disconnect()
  }, [callback, target, options])
}

function resolveTarget(target: Target): Element | null | undefined {
  if (typeof target === 'function') return target()
  return target && 'current' in target ? target.current : target
}
