import { brandResources } from '#/foundation/config/brandResources'
import { ElementId } from '#/foundation/markers'
import { wantsLessMotion } from '#/foundation/platform/wantsLessMotion'

const EASE_IN = 'cubic-bezier(0.42, 0, 1, 1)'
const MOVE_MS = 400
const FADE_MS = 700
const VANISH_MS = 500
const COINS = 5
const COIN_MS = 650
const COIN_PX = 28
const COIN_DELAY_MS = 55
/** How far a coin jumps up before it finds its way. */
const JUMP_PX = 70
const SPREAD_PX = 34

interface Point {
  x: number
  y: number
}

function centerOf(element: Element): Point {
  const { left, top, width, height } = element.getBoundingClientRect()
  return { x: left + width / 2, y: top + height / 2 }
}

/** The credits in the header of the page below. Other tabs lie beside the screen or are not drawn. */
function findEntrance(): Element | undefined {
  const entrances = document.querySelectorAll(`[id^="${ElementId.creditsEntrance}"]`)
  return [...entrances].find(entrance => {
    const { x, y } = centerOf(entrance)
    return entrance.checkVisibility() && x > 0 && x < innerWidth && y > 0 && y < innerHeight
  })
}

/** The coins outlive the popup that they come from. */
function throwCoins(from: Point, to: Point): void {
  for (let index = 0; index < COINS; index++) {
    const coin = document.body.appendChild(document.createElement('img'))
    coin.src = brandResources.image.Power_24px
    coin.alt = ''
    Object.assign(coin.style, {
      position: 'fixed',
      top: `${-COIN_PX / 2}px`,
      left: `${-COIN_PX / 2}px`,
      width: `${COIN_PX}px`,
      zIndex: 'var(--layer-flying)',
      pointerEvents: 'none',
    })
    const side = (index - (COINS - 1) / 2) * SPREAD_PX
    const place = ({ x, y }: Point, scale: number) => `translate(${x}px, ${y}px) scale(${scale})`
    const flight = coin.animate(
      [
        { transform: place(from, 0.4), opacity: 0, easing: 'ease-out' },
        {
          transform: place({ x: from.x + side, y: from.y - JUMP_PX }, 1),
          opacity: 1,
          easing: EASE_IN,
          offset: 0.35,
        },
        { opacity: 1, offset: 0.9 },
        // A busy phone may take it away late.
        { transform: place(to, 0.5), opacity: 0 },
      ],
      { duration: COIN_MS, delay: index * COIN_DELAY_MS, fill: 'both' },
    )
    flight.onfinish = () => coin.remove()
    flight.oncancel = () => coin.remove()
  }
}

/** Sends the card of a popup into the credits of the page below; without such, it just goes. */
export async function flyIntoBalance(screen: HTMLElement): Promise<void> {
  const card = screen.querySelector('[data-card]')
  const entrance = findEntrance()
  if (!card || wantsLessMotion()) return
  if (!entrance) {
    const timing = { duration: VANISH_MS, easing: EASE_IN, fill: 'forwards' } as const
    screen.animate({ opacity: 0, transform: 'scale(0)' }, timing)
    return
  }

  const from = centerOf(card)
  const to = centerOf(entrance)
  // They come out of the jar.
  throwCoins(centerOf(card.querySelector('img') ?? card), to)
  const timing = { duration: MOVE_MS, easing: EASE_IN, fill: 'forwards' } as const
  screen.animate({ background: 'transparent' }, timing)
  card.animate({ opacity: 0 }, { ...timing, duration: FADE_MS })
  const target = `translate(${to.x - from.x}px, ${to.y - from.y}px) scale(0)`
  await card.animate({ transform: target }, timing).finished.catch(() => {})
}
