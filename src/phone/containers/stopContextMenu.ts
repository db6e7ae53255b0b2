import type { MouseEvent } from 'react'

/** A long press on a sheet is meant for the sheet, not for the browser's menu. */
export function stopContextMenu(event: MouseEvent): void {
  event.preventDefault()
  event.stopPropagation()
}
