import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'
import styles from './throwConfetti.module.css'

const COLORS = ['#FFBC64', '#FEFF6E', '#FF59FF', '#84FF6F']
const PIECES = 48
const FLIGHT_MS = 1400
/** Half the angle into which they fly. */
const SPREAD = (40 / 180) * Math.PI
/** From a side they fly inwards, and further. */
const INWARDS = (30 / 180) * Math.PI
const SIDE_FORCE = 2.2

/** A handful of confetti flies up from the middle of the screen, or from both sides. The answer takes away what is still there. */
export function throwConfetti(from: 'middle' | 'sides' = 'middle'): (() => void) | undefined {
  if (wantsLessMotion()) return undefined
  const layer = document.createElement('div')
  layer.className = styles.confetti
  layer.ariaHidden = 'true'
  // Above an open popup, which makes everything else inert.
  layer.dataset.reactAriaTopLayer = 'true'
  document.body.append(layer)
  for (let index = 0; index < PIECES; index++) {
    const piece = document.createElement('i')
    piece.style.background = COLORS[index % COLORS.length]
    layer.append(piece)
    const side = from === 'middle' ? 0 : index % 2 === 0 ? -1 : 1
    piece.style.insetInlineStart = `${side * 50}vw`
    const angle = (Math.random() * 2 - 1) * SPREAD - side * INWARDS
    const force = (120 + Math.random() * 220) * (side === 0 ? 1 : SIDE_FORCE)
    const [x, y] = [Math.sin(angle) * force, -Math.cos(angle) * force]
    const turn = Math.random() * 720
    piece.animate(
      [
        { transform: 'translate(0, 0)', opacity: 1, easing: 'cubic-bezier(0, 0.6, 0.4, 1)' },
        { transform: `translate(${x}px, ${y}px) rotate(${turn}deg)`, opacity: 1, easing: 'ease-in' },
        { transform: `translate(${x * 1.3}px, ${y + 320}px) rotate(${turn * 2}deg)`, opacity: 0 },
      ],
      { duration: FLIGHT_MS, delay: (index / PIECES) * 200, fill: 'both' },
    )
  }
  const timer = setTimeout(() => layer.remove(), FLIGHT_MS + 300)
  return () => {
    clearTimeout(timer)
    layer.remove()
  }
}
