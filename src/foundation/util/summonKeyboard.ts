import { ElementId } from '#/foundation/markers'
import { platform } from '#/foundation/platform/platform'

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
