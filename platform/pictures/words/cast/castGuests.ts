import type { Head } from '../../guests/Guest'
import { type Colour, channelsOf, darken } from '../../kit/colours'
import type { Pen } from '../../kit/Pen'
import type { Person } from '../../people/describePerson'
import { drawHead, fitOnHead, layNeck } from '../../people/faces'
import type { Look } from '../people/Look'
import type { Actor } from './Actor'
import { invitePerson, perform } from './invitePerson'

/** One wants to see who it is. */
const MASK = /knight|warrior|gladiator|crusader|ninja|wrestler|hero/
const SOMEBODY = { kind: 'person', name: 'a person', word: 'person' } as const

/** Those in the photos take the parts that the words have for people. Friends of a pirate are pirates, too. */
export function castGuests(actors: Actor[], guests: Person[]): Actor[] {
  const parts = actors.filter(({ kind, look }) => kind === 'person' && look && !look.drawOwnHead)
  const stars = guests.map((guest, index) => {
    const like = parts[0] ? { ...parts[0].noun, link: 'with' } : SOMEBODY
    return play(parts[index] ?? invitePerson(like), guest)
  })
  return guests.length
    ? [...stars, ...actors.filter(actor => !parts.slice(0, guests.length).includes(actor))]
    : actors
}

function play(actor: Actor, guest: Person): Actor {
  const { look, noun } = actor
  if (!look) return actor
  const { hat, cloth, drawOnHead } = look
  return perform(noun, {
    ...look,
    ...dress(noun.name, guest),
    skin: guest.skin,
    drawOwnNeck: pen => {
      pen.path('M124 200V262C112 276 188 276 176 262V200Z', darken(guest.skin, 0.3))
      if (guest.head) enlarge(pen, () => layNeck(pen, guest.head as Head))
    },
    drawOwnHead: pen => enlarge(pen, () => drawHead(pen, { ...guest, hat, cloth })),
    drawOnHead: MASK.test(noun.name)
      ? undefined
      : drawOnHead && (pen => enlarge(pen, () => fitOnHead(pen, () => drawOnHead(pen), 124))),
  })
}

/** Whoever has no part to dress for keeps their own clothes. */
function dress(part: string, { cloth, skin, isMan }: Person): Partial<Look> {
  if (part !== SOMEBODY.name) return {}
  return { cloth: isLikeSkin(cloth, skin) ? BLUE : cloth, outfit: isMan ? 'tee' : 'knit' }
}

const BLUE = '#3f6c93'
const MOST_ALIKE = 0.12

/** Drawn without its weave, a sweater of such a colour would be none. */
function isLikeSkin(cloth: Colour, skin: Colour): boolean {
  const [own, other] = [cloth, skin].map(colour => {
    const channels = channelsOf(colour)
    const whole = channels.reduce((sum, value) => sum + value, 1)
    return channels.map(value => value / whole)
  })
  const isPale = Math.max(...own) - Math.min(...own) < 0.06
  return !isPale && own.reduce((sum, value, at) => sum + Math.abs(value - other[at]), 0) < MOST_ALIKE
}

/** Real heads look small on drawn shoulders. They grow from the chin. */
function enlarge(pen: Pen, draw: () => void) {
  pen.place({ x: 150, y: 244, scale: 1.2 }, () => pen.place({ x: -150, y: -240 }, draw))
}
