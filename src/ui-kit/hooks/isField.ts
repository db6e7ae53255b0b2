const FIELDS = 'input, textarea, select, [contenteditable]:not([contenteditable="false"])'

/** Keys that are pressed there are meant for it, and for nothing around it. */
export const isField = (target: EventTarget | null): boolean =>
  target instanceof Element && target.closest(FIELDS) !== null
