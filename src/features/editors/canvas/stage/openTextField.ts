import type { Text } from 'konva/lib/shapes/Text.js'
import { fitLetters } from '#/domain/canvases/draw/fitLetters'
import { keepMiddle } from '#/domain/canvases/draw/keepMiddle'
import type { CanvasSize } from '#/domain/canvases/model/Drawing'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { findLetters, type Scene } from './createScene'

/** The caret stands behind the last letter, too. */
const CARET_ROOM = 4

interface Options {
  host: HTMLElement
  scene: Scene
  size: CanvasSize
  element: CanvasNode
  /** Gets what was typed, once. */
  onEnd: (changed: CanvasNode) => void
  className: string
}

/**
 * Lets people type where a text stands, however it is turned. The canvas goes on drawing the words; the field above them, in
 * the same letters but without a colour, has only the caret and what is marked.
 */
export function openTextField({ host, scene, size, element, onEnd, className }: Options): () => void {
  const id = String(element.attrs.id)
  const field = document.createElement('textarea')
  let typed = element
  let isOpen = true

  function place(): void {
    const node = scene.findNode(id) as Text | undefined
    if (!node) return
    const { letterSpacing, direction } = fitLetters(field.value, Number(element.attrs.letterSpacing ?? 0))
    const isNatural = element.attrs.width === undefined
    const [a, b, c, d, x, y] = node.getAbsoluteTransform().getMatrix()
    const above = typed.attrs.height === undefined ? 0 : topOf(node)
    field.dir = direction
    Object.assign(field.style, {
      transform: `matrix(${a}, ${b}, ${c}, ${d}, ${x}, ${y})`,
      width: `${node.width() + 2 * CARET_ROOM}px`,
      height: `${node.height()}px`,
      padding: `${above}px ${CARET_ROOM}px 0`,
      marginInline: `${-CARET_ROOM}px`,
      font: `${node.fontStyle()} ${node.fontSize()}px/${node.lineHeight()} ${findLetters(String(element.attrs.fontFamily ?? 'Inter'))}`,
      letterSpacing: `${letterSpacing}px`,
      textAlign: node.align(),
      whiteSpace: isNatural ? 'pre' : 'pre-wrap',
      caretColor: String(element.attrs.fill ?? '#000'),
    })
  }

  function write(): void {
    typed = keepMiddle(element, { ...element, attrs: { ...element.attrs, text: field.value } }, size)
    scene.dress(typed)
    const { height } = element.attrs
    const node = scene.findNode(id)
    if (height !== undefined && node) {
      // A box that nobody has seen full makes room for all that is written.
      node.height(undefined)
      node.height(Math.max(Number(height), node.height()))
      typed = { ...typed, attrs: { ...typed.attrs, height: node.height() } }
    }
    place()
  }

  function end(): void {
    if (!isOpen) return
    isOpen = false
    window.removeEventListener('pagehide', end, true)
    field.remove()
    scene.drop()
    onEnd(typed)
  }

  field.className = className
  field.value = String(element.attrs.text ?? '')
  field.spellcheck = false
  field.ariaLabel = i18n.get('Workflow_NodeDetail_Text_PlainText')
  field.addEventListener('input', write)
  // From then on keys are for the text as a whole.
  field.addEventListener('keydown', event => {
    if (event.key !== 'Escape' || event.isComposing) return
    event.preventDefault()
    event.stopPropagation()
    host.focus({ preventScroll: true })
  })
  // Browsers follow the caret before the field has grown.
  field.addEventListener('scroll', () => field.scrollTo(0, 0))
  // Another window may have the focus for a while.
  field.addEventListener('blur', () => document.activeElement !== field && end())
  // Before the draft is kept for the next visit.
  window.addEventListener('pagehide', end, true)
  scene.lift([id])
  host.append(field)
  place()
  field.focus({ preventScroll: true })
  field.select()
  return end
}

/** Words that don't begin at the upper edge of their box. */
function topOf(node: Text): number {
  const free = Math.max(0, node.height() - node.textArr.length * node.lineHeight() * node.fontSize())
  const shares: Record<string, number> = { middle: 0.5, bottom: 1 }
  return free * (shares[node.verticalAlign()] ?? 0)
}
