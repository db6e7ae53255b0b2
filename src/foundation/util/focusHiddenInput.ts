import { ElementId } from '#/foundation/markers'

/** Takes the focus, and with it the on-screen keyboard, away from the current field. */
export function focusHiddenInput(): void {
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
