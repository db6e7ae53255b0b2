/*
 * Puts a textarea and a round confirm button over the canvas, at the place, size and angle of the
 * drawn text. Each input event measures the text again and moves both. Losing focus, pressing the
 * button or calling the returned function all lead to the same close, which removes the overlay
 * and reports the text once.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { clamp } from '#/foundation/util/clamp'
import confirmIcon from '#/ui-kit/icons/svg/handle-confirm.svg'
import { FRAME_COLOR, RIM_COLOR } from './drawWordArt'
import { changeWordArt, fontOf, type WordArtData } from './wordArtData'
import { clampDrawCenter, FRAME, turn } from './wordArtGeometry'

/**
 * The textarea applies this limit to typing only, not to a value set by code. A longer stored text
 * therefore opens whole and is cut when the box closes.
 */
const MAX_LENGTH = 20
const BUTTON_SIZE = 20

/**
 * Lays a text box exactly over a text of word art. It ends when it loses the focus, or with the function that
 * comes back, and then hands over what was typed.
 */
export function openTextEditor(
  container: HTMLElement,
  data: WordArtData,
  top: number | undefined,
  onClose: (text: string) => void,
) {
  const overlay = document.createElement('div')
  // Clipped rather than hidden: a hidden overflow would scroll along with the cursor.
  Object.assign(overlay.style, { position: 'absolute', inset: '0', overflow: 'clip' })

  const input = document.createElement('textarea')
  input.value = data.text
  input.maxLength = MAX_LENGTH
  input.dir = 'auto'
  input.spellcheck = false
  input.setAttribute('autocorrect', 'off')
  input.setAttribute('aria-label', i18n.get('Build_BuildPage_GenerateText_PlaceHolder'))
  Object.assign(input.style, {
    position: 'absolute',
    boxSizing: 'content-box',
    margin: '0',
    padding: '0',
    border: `1px solid ${FRAME_COLOR}`,
    outline: 'none',
    background: 'transparent',
    color: 'rgb(30, 30, 30)',
    font: fontOf(data),
    lineHeight: `${data.fontSize}px`,
    whiteSpace: 'pre',
    overflow: 'hidden',
    resize: 'none',
  })

  const confirm = document.createElement('button')
  confirm.type = 'button'
  confirm.setAttribute('aria-label', i18n.get('Search_Delete_Popup_Confirm'))
  Object.assign(confirm.style, {
    position: 'absolute',
    width: `${BUTTON_SIZE}px`,
    height: `${BUTTON_SIZE}px`,
    boxSizing: 'border-box',
    padding: '0',
    border: `1px solid ${RIM_COLOR}`,
    borderRadius: '50%',
    background: `white url("${confirmIcon}") center / 12px no-repeat`,
    cursor: 'pointer',
  })

  /** Box and button grow with the text. */
  const place = () => {
    // Starts from the data given at opening each time, so x and y stay and the box grows from its
    // unturned corner: at x 50, going from 100 to 140 wide moves the middle from 100 to 120.
    const { width, height, angle, ...box } = changeWordArt(data, { text: input.value })
    const centre = clampDrawCenter({ ...box, width, height }, top)
    Object.assign(input.style, {
      left: `${centre.x - width / 2}px`,
      top: `${centre.y - height / 2}px`,
      width: `${width}px`,
      height: `${height}px`,
      transform: `rotate(${angle}rad)`,
    })
    // The button itself is not turned, so the turned lower right corner is worked out here.
    const corner = turn({ x: centre.x + width / 2, y: centre.y + height / 2 }, centre, angle)
    // Keeps the whole button in the frame: a corner at 230 would give 220, which is held at 223 -
    // 20 = 203.
    const keepInside = (value: number) => clamp(value - BUTTON_SIZE / 2, 0, FRAME - BUTTON_SIZE)
    Object.assign(confirm.style, { left: `${keepInside(corner.x)}px`, top: `${keepInside(corner.y)}px` })
  }

  let isOpen = true
  // Pressing the button blurs the box first, and removing a focused box can blur it as well. The
  // flag is cleared before the removal so that onClose runs only once.
  const close = () => {
    if (!isOpen) return
    isOpen = false
    overlay.remove()
    const typed = input.value.slice(0, MAX_LENGTH)
    // Blank input becomes the placeholder text; anything else keeps its outer spaces.
    onClose(typed.trim() ? typed : i18n.get('Build_BuildPage_EnterTex_PlaceHoldert'))
  }
  input.addEventListener('input', place)
  input.addEventListener('blur', close)
  confirm.addEventListener('click', close)

  place()
  overlay.append(input, confirm)
  container.append(overlay)
  // Focus works only once the box is in the document, so this must follow the append.
  input.focus()
  // On phones the selection's own menu would cover the text.
  if (!platform.isPhone) input.select()
  return close
}
