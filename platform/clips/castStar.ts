import { inviteGuest } from '../pictures/guests/inviteGuest'
import { keepHead } from '../pictures/guests/keepHead'
import { measurePetHead } from '../pictures/guests/measurePetHead'
import type { Pen } from '../pictures/kit/Pen'
import { findFur } from '../pictures/settings/crownPet'
import type { Actor } from '../pictures/words/cast/Actor'
import { castGuests } from '../pictures/words/cast/castGuests'
import { dressAnimal, invitePerson } from '../pictures/words/cast/invitePerson'
import type { Act } from '../pictures/words/people/Act'
import type { Stance } from '../pictures/words/people/Stance'
import type { Photo, Point } from '../sight/Seen'
import type { Pet, Star } from './motion'
import { dance } from './steps'

/** Where heads of animals lie in the space of a portrait. */
const [MIDDLE, CHIN, ACROSS, DOWN] = [150, 266, 206, 214]
/** How high people are, and their heads; animals are smaller. */
const [GROWN, HEAD] = [780, 222]
const PUPPET = 270

/** The animal of a photo, as far as clothes leave it to be seen. */
export async function meetPet(photo: Photo): Promise<Pet | undefined> {
  const guest = await inviteGuest(await keepHead(photo, true))
  const worn = measurePetHead(guest)
  if (!worn || !guest.figure) return undefined
  const { sheet, box } = guest.figure
  const { head, neck } = worn
  const scale = Math.min(ACROSS / head.width, DOWN / (neck - head.y))
  const lies = {
    x: MIDDLE + (box.x - head.x - head.width / 2) * scale,
    y: CHIN + (box.y - neck) * scale,
    width: box.width * scale,
    height: box.height * scale,
  }
  const coat = findFur(guest, head)
  const drawHead = (pen: Pen) => {
    // Without it, a head that leans would stand beside its neck.
    pen.ellipse(MIDDLE, CHIN - 18, 42, 26, coat)
    pen.picture(sheet, lies)
  }
  return { coat, drawHead }
}

/** Whoever is in the photo, with limbs that move: in the clothes of a job, or in their own colours. */
export function castStar({ person, pet }: Star, look?: string): Actor | undefined {
  if (pet) return dressAnimal({ kind: 'thing', name: 'dog', word: 'pet' }, pet, look)
  if (!person) return undefined
  const part = { kind: 'person', name: 'a person', word: 'person' } as const
  const played = invitePerson(look ? { ...part, name: look } : part)
  return castGuests([played], [person])[0]
}

/** The feet stand at (0, 0), and the hair of a grown-up ends about so far above. */
export function drawActor(pen: Pen, actor: Actor, tall: number, stance: Stance, act: Partial<Act> = {}) {
  pen.place({ scale: tall / Math.max(actor.height, GROWN) }, () => actor.draw(pen, { ...act, stance }))
}

/** Where an actor that stands at this place holds something. */
export function findHands(actor: Actor, tall: number, { hands }: Stance, [x, y]: Point): Point[] {
  const unit = tall / Math.max(actor.height, GROWN)
  const collar = y - (actor.height - HEAD) * unit
  return hands.map(({ at }) => [x + at[0] * unit, collar + at[1] * unit])
}

/** On strings at both hands and at the head, which are drawn behind it. */
export function hangPuppet(pen: Pen, actor: Actor, time: number, [x, y]: Point) {
  const stance = dance(time)
  const hands = findHands(actor, PUPPET, stance, [x, y])
  const neck = y - ((actor.height - HEAD) * PUPPET) / Math.max(actor.height, GROWN)
  const ends = [...hands, [x, neck - 40]]
  for (const [to, down] of ends) pen.line(`M${150 + (to - 150) * 0.6} 0L${to} ${down}`, '#fff6e3', 1.4)
  pen.place({ x, y }, () => drawActor(pen, actor, PUPPET, stance))
}
