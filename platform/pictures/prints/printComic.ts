import { judgeFineness } from '../../sight/judgeFineness'
import type { Photo } from '../../sight/Seen'
import { type Feeling, feelFace, moveMarks } from '../emoji/feelFace'
import { drawInside } from '../formats'
import type { Head } from '../guests/Guest'
import { keepFine } from '../guests/keepMarks'
import type { Place } from '../guests/placeGuest'
import { layHats } from '../hats/wearHats'
import { measureFace, middleOfHead } from '../heads/measureFace'
import type { Colour } from '../kit/colours'
import type { Pen } from '../kit/Pen'
import type { Scene } from '../kit/Scene'
import { drawPlace, hasPlace } from '../places/drawPlace'
import { drawRays } from '../settings/prints'
import { findThings } from '../things/findThings'
import { COMIC_PROPS } from './comicProps'
import type { PrintScene } from './PrintScene'
import { showMain } from './showMain'
import { wearShades } from './wearShades'
import { writeBlock } from './writeBlock'

const MOST_PANELS = 6
const GAP = 7
const CAPTION = 0.26
const GROUNDS: [Colour, Colour][] = [
  ['#ffd166', '#fff1c2'],
  ['#8fd0e6', '#dff3fa'],
  ['#f79a8b', '#ffe0d6'],
  ['#9fd6b9', '#eaf7e6'],
]
/** Without a photo the same scene is seen from far and near: `x` and `y` stay where they are. */
const VIEWS = [
  { near: 1, x: 0.5, y: 0.5 },
  { near: 1.45, x: 0.5, y: 0.15 },
  { near: 1.2, x: 0.2, y: 0.3 },
  { near: 1.65, x: 0.55, y: 0.2 },
]
/** People from a photo are seen from the chest up, then one of them from close by. */
const [FAR, NEAR] = [
  { face: 0.21, closest: 0.27, eyes: 0.48 },
  { face: 0.32, closest: 0.32, eyes: 0.47 },
]
/** Whoever stands beside what they talk about. */
const BESIDE = { face: 0.22, closest: 0.27, eyes: 0.45, x: 0.3 }
/** So far from the middle stands whoever has a mood on their other side. */
const ASIDE = 0.12

const INK = { stroke: '#22223b', 'stroke-width': 4, 'stroke-linejoin': 'round' }

/** What hangs over somebody, and the face that they make. Marks stand beside the head of their shot, or behind it. */
const MOODS: { x: number; feeling: Feeling; draw: (pen: Pen) => void }[] = [
  {
    x: 0.82,
    feeling: { mouth: [-3, -3], brows: [5, -7, -7, 5] },
    draw: pen => {
      pen.path('M4 20L-14 54H0L-8 84L24 42H8L18 20Z', '#ffcf33', INK)
      pen.path(
        'M-46 24C-66 20 -62 -8 -40 -8C-38 -34 0 -38 8 -16C30 -26 52 -4 40 10C46 24 34 26 28 26Z',
        '#6d7590',
        INK,
      )
    },
  },
  {
    x: 0.88,
    feeling: { mouth: [-3, -3], brows: [-5, 6, 6, -5] },
    draw: pen => {
      for (const [x, y, turn] of [
        [-14, 0, 28],
        [8, 34, 44],
        [10, 74, 62],
      ])
        pen.place({ x, y, turn }, () =>
          pen.path('M0 -22C8 -6 14 0 14 8A14 14 0 0 1 -14 8C-14 0 -8 -6 0 -22Z', '#7fd0f2', INK),
        )
    },
  },
  {
    x: 0.2,
    feeling: { mouth: [-2, 2], brows: [-4, -6, 7, 10] },
    draw: pen =>
      pen.line(
        'M-42 20C-60 -30 0 -44 8 -10C16 24 -34 30 -28 2C-22 -34 44 -36 42 4C40 36 -6 40 0 12C6 -14 52 -10 58 14',
        '#22223b',
        5,
      ),
  },
  {
    x: 0.84,
    feeling: { mouth: [4.5, 4.5], brows: [5, 5, 5, 5] },
    draw: pen => {
      for (const [x, y, size] of [
        [-18, 44, 0.5],
        [-2, 14, 0.75],
        [22, -16, 1],
      ])
        pen.place({ x, y, scale: size }, () =>
          pen.path(
            'M-26 10C-40 0 -28 -20 -12 -14C-4 -30 22 -24 20 -8C38 -6 34 14 18 14H-18Z',
            '#ffffff',
            INK,
          ),
        )
    },
  },
]

/** Somebody who lives through all of it: one photo for each mood. */
export async function actOut(photo: Photo): Promise<Photo[]> {
  const { raster, seen } = photo
  const [face, ...others] = seen.faces
  if (!face) return [keepFine(photo)]
  const cool = await wearShades(photo, face)
  if (cool) return [cool]
  return MOODS.map(({ feeling }) => {
    const felt = { ...seen, faces: [moveMarks(face, feeling), ...others] }
    // In flat shapes alone small faces would lose their eyes.
    return keepFine({
      ...photo,
      raster: feelFace(raster, face, feeling),
      seen: { ...felt, fine: judgeFineness(felt) },
    })
  })
}

/** How wide things and marks are drawn; things that become smaller than this stand above a shoulder. */
const [THING, MARK, NARROW] = [165, 118, 0.6]
/** Half the width of a head with its hair, in lengths from the eyes to the chin. */
const HAIR = 0.95

/** The wider free side beside a head, in parts of the panel's width. */
function findRoom(head: Head | undefined, { x, scale }: Place, width: number) {
  if (!head) return { isLeft: false, size: 0.4 }
  const middle = x + middleOfHead(head.face) * scale
  const half = HAIR * measureFace(head.face).length * scale
  const [left, right] = [middle - half, width - middle - half]
  return { isLeft: left > right, size: Math.max(left, right) / width }
}

/** What each sentence names, and the ones before it have not. */
function nameThings(sentences: string[]) {
  const shown = new Set<string>()
  return sentences.map(sentence => {
    const words = sentence.toLowerCase()
    const things = [...findThings(words, COMIC_PROPS), ...findThings(words)]
    const fresh = things.find(({ at }) => !shown.has(wordAt(words, at)))
    for (const { at } of things) shown.add(wordAt(words, at))
    return fresh
  })
}

const wordAt = (words: string, at: number) => words.slice(at).split(/[^\p{L}']/u)[0]

/** One panel for every sentence, with what it names beside whom it is about. */
export function printComic(scene: PrintScene) {
  const { pen, width, height, texts } = scene
  const sentences = texts
    .flatMap(text =>
      text.split(text.includes('\n') ? '\n' : /(?<=[.!?…][”"’]?)\s+(?=[^\s\p{Ll}])|(?<=[。！？।])/u),
    )
    .filter(Boolean)
  const panels = sentences.slice(0, MOST_PANELS)
  const columns = panels.length > 1 ? 2 : 1
  const rows = Math.ceil(panels.length / columns)
  const tall = (height - GAP * (rows + 1)) / rows
  pen.startFigure()
  pen.cover('#fffdf6')
  const things = nameThings(panels)
  // The same face twice tells a story, four times it is wallpaper.
  const again = things.findLastIndex((thing, index) => index && !thing)
  for (const [index, sentence] of panels.entries()) {
    const isLast = index === panels.length - 1
    const wide = isLast && index % columns === 0 ? width - GAP * 2 : (width - GAP * (columns + 1)) / columns
    const x = GAP + (index % columns) * (wide + GAP)
    const y = GAP + Math.floor(index / columns) * (tall + GAP)
    const caption = tall * CAPTION
    drawInside(scene, x, y + caption, wide, tall - caption, inner => {
      const words = sentence.toLowerCase()
      const [back, light] = GROUNDS[index % GROUNDS.length]
      const drawGround = (ground: Scene) => {
        if (hasPlace(words)) return drawPlace({ ...ground, words, wish: words })
        pen.rect(0, 0, inner.width, inner.height, back)
        drawRays(pen, inner.width / 2, inner.height * 0.6, 700, light, 0.8, 12)
      }
      const guest = scene.guests[index % Math.max(1, scene.guests.length)]
      const thing = things[index]
      const mood = MOODS[index % MOODS.length]
      const isAnimal = Boolean(guest?.petHead)
      const stand = (across: number, down: number, size: number) => ({
        x: inner.width * across,
        y: inner.height * down,
        scale: (inner.height / 300) * size,
      })
      if (isAnimal && index && index !== again) {
        // What is to blame has a panel of its own, or the mood has.
        drawGround(inner)
        if (thing) pen.place(stand(0.5, 0.84, 1.25), () => thing.draw(pen))
        else pen.place(stand(0.5, 0.34, 1.55), () => mood.draw(pen))
      } else if (isAnimal || guest?.heads.length) {
        const heads = index ? guest.heads.slice(0, 1) : guest.heads
        const shown = { ...scene, ...inner, guests: [{ ...guest, heads }] }
        const isBeside = Boolean(index && thing)
        let at: Place | undefined
        showMain(shown, drawGround, {
          ...(isBeside ? BESIDE : { ...(index % 3 ? NEAR : FAR), x: 0.5 + (mood.x > 0.5 ? -ASIDE : ASIDE) }),
          castShadow: place => {
            // Behind them, since their outline is inked over all else.
            const room = findRoom(shown.guests[0].heads[0], place, inner.width)
            const fitBeside = (wide: number, most: number, least: number) => {
              const unit = inner.height / inner.width / 300
              const size = Math.max(least, Math.min(most, room.size / unit / wide))
              const aside = Math.max(room.size, size * wide * unit) / 2
              return { size, x: room.isLeft ? aside : 1 - aside }
            }
            const { x, size } = isBeside ? fitBeside(THING, 0.82, 0.5) : fitBeside(MARK, 1, 0.66)
            if (isBeside) pen.place(stand(x, size < NARROW ? 0.72 : 0.92, size), () => thing?.draw(pen))
            else pen.place(stand(x, 0.18, size), () => mood.draw(pen))
            at = place
          },
        })
        if (at) layHats(pen, guest.photo, at, 'front')
      } else if (scene.guests.length) showMain({ ...scene, ...inner }, drawGround)
      else {
        const { near, x, y } = VIEWS[index % VIEWS.length]
        const [left, top] = [inner.width * x * (1 - near), inner.height * y * (1 - near)]
        pen.place({ x: left, y: top, scale: near }, () => scene.drawSubject(inner))
      }
      if (!isAnimal && !guest?.heads.length)
        pen.place({ x: inner.width * 0.2, y: inner.height * 0.97, scale: 0.62 }, () => thing?.draw(pen))
    })
    pen.rect(x, y, wide, caption, '#fff4cf')
    pen.line(`M${x} ${y + caption}h${wide}`, '#22223b', 2)
    writeBlock(pen, sentence, '#22223b', {
      x: x + 6,
      y: y + 5,
      width: wide - 12,
      height: caption - 9,
      size: 14,
      typeface: 'comic-neue',
      weight: 700,
    })
    pen.rect(x, y, wide, tall, 'none', { stroke: '#22223b', 'stroke-width': 3 })
  }
}
