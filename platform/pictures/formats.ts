/*
 * Draws whole pictures in fixed layouts: stickers, a comic, a stamp, a framed card, a poster and a
 * row of portraits. What the stickers, comic, stamp and poster show is looked up in the scene's
 * words, with something to fall back on where no animal or thing is found. A picture within a
 * picture goes through `drawInside`, which hands on the same pen but new measures, so code in
 * there has to place things by `inner`. Later strokes cover earlier ones: grounds come first,
 * frames and marks last.
 */
import { drawAnimalHead } from './animals/animalHeads'
import { findAnimal } from './animals/drawAnimal'
import { type Colour, darken, lighten } from './kit/colours'
import type { Draw, Scene } from './kit/Scene'
import { describePerson } from './people/describePerson'
import { drawPortrait } from './people/faces'
import { drawFigure } from './people/figures'
import { drawSmallHead } from './people/groups'
import { drawStar } from './people/hats'
import { drawPlace } from './places/drawPlace'
import { drawBackdrop } from './places/rooms'
import { findThings } from './things/findThings'

const BRIGHTS: Colour[] = ['#ffd166', '#ff8fa8', '#7fd0c4', '#b79bff', '#f79a6b', '#8fc4f5']

/**
 * The sheet goes through these in steps of 5, which meets all 14 before one repeats. With a length
 * divisible by 5 it would show only a fifth of them.
 */
const STICKERS = [
  'a robot',
  'a lemon',
  'a sock',
  'an avocado',
  'a teapot',
  'a snail',
  'a cactus',
  'an umbrella',
  'a bowl',
  'a crab',
  'a boat',
  'a seedling',
  'a camera',
  'an orange',
]

/** Draws a scene of its own inside a box. */
export function drawInside(scene: Scene, x: number, y: number, width: number, height: number, draw: Draw) {
  // The clip is in the outer scene's units, so it has to be set before the pen is moved and
  // scaled.
  const clip = `M${x} ${y}h${width}v${height}h${-width}Z`
  // The shorter side of a box is 300 units long inside: a box of 150 by 600 gets scale 0.5 and a
  // scene of 300 by 1200.
  const scale = Math.min(width, height) / 300
  scene.pen.place({ clip }, () =>
    scene.pen.place({ x, y, scale }, () => draw({ ...scene, width: width / scale, height: height / scale })),
  )
}

/** Stickers of the same character, each in its own mood, or of everything that makes a good sticker. */
export function drawStickerSheet(scene: Scene) {
  const { pen, width, height, words } = scene
  pen.cover(pen.pick(['#b9a6f2', '#8fd0e6', '#ffc27a', '#f5a3b7']))
  for (let x = 8; x < width; x += 16)
    for (let y = 8; y < height; y += 16) pen.circle(x, y, 1.2, '#ffffff', { opacity: 0.5 })
  pen.startFigure()
  const animal = findAnimal(words)
  // Words with a semicolon and a space describe somebody, and only what stands before the first
  // one goes into the description.
  const isOfSomebody = /; /.test(words)
  const person = describePerson(words.split('; ')[0] ?? '', '')
  const cell = Math.min(width, height) / 3
  // There are three rows and at least three columns. A sheet of 600 by 400 has cells of 133, and
  // 4.5 × 0.98 gives 4 columns, so 12 stickers. A square one would come to 2.94, which is why
  // there is a minimum.
  const columns = Math.max(3, Math.floor((width / cell) * 0.98))
  pen.times(columns * 3, index => {
    const x = width / 2 + ((index % columns) - (columns - 1) / 2) * cell
    const y = height / 2 + (Math.floor(index / columns) - 1) * cell
    // With three columns, everybody in a column shares a mood. Animals don't take it: they are
    // just sleepy wherever it would be calm.
    const mood = (['smile', 'laugh', 'calm'] as const)[index % 3] ?? 'smile'
    pen.place({ x, y, turn: pen.between(-9, 9) }, () => {
      // In a cell of 100 the radius is 42, and 45 with the white rim, which leaves 5 to each side.
      const [size, ground] = [cell * 0.42, BRIGHTS[index % BRIGHTS.length] as Colour]
      pen.circle(1.5, 3.5, size + 3, '#2a1f4a', { opacity: 0.25 })
      pen.circle(0, 0, size + 3, '#ffffff')
      pen.circle(0, 0, size - 1, ground)
      if (animal)
        pen.place({ scale: size / 76, y: 6 }, () =>
          drawAnimalHead(pen, animal.kind, { ...animal, isSleepy: index % 3 === 2 }),
        )
      else if (isOfSomebody) drawSmallHead(scene, { ...person, mood }, 0, 4, size * 1.5)
      else
        pen.place({ y: size * 0.62, scale: size / 138 }, () =>
          findThings(STICKERS[(index * 5) % STICKERS.length] ?? '')[0]?.draw(pen),
        )
      drawMoodMark(scene, index, size)
    })
  })
}

/**
 * The mark sits at the upper right, just about on the edge of the coloured circle, and keeps its
 * own size however large that is. It follows the index and not the mood, so the two pair up anew
 * until 15 stickers are drawn.
 */
function drawMoodMark({ pen }: Scene, index: number, size: number) {
  const [x, y] = [size * 0.72, -size * 0.7]
  if (index % 5 === 0)
    pen.path(
      `M${x} ${y + 7}C${x - 14} ${y - 3} ${x - 5} ${y - 12} ${x} ${y - 5}C${x + 5} ${y - 12} ${x + 14} ${y - 3} ${x} ${y + 7}Z`,
      '#ee4266',
    )
  if (index % 5 === 1) drawStar(pen, x, y, 10, '#ffd23f')
  if (index % 5 === 2) pen.path(`M${x} ${y - 9}q9 13 0 17q-9 -4 0 -17Z`, '#4aa8f0')
  if (index % 5 === 3) pen.line(`M${x - 6} ${y - 6}h11l-11 12h11`, '#5b3fd6', 3.4)
  if (index % 5 === 4)
    pen.line(`M${x} ${y - 9}v8M${x + 9} ${y - 4}l-6 5M${x + 10} ${y + 8}h-8`, '#f25c4a', 3.4)
}

const PANELS = ['a street', 'a kitchen', 'a market', 'a garden']

/** Four panels: somebody, a thing, trouble, and a calm end. */
export function drawComic(scene: Scene) {
  const { pen, width, height, words } = scene
  pen.cover('#fffaf0')
  const gap = 9
  // Three gaps each way: one at either edge and one between the panels.
  const [wide, tall] = [(width - gap * 3) / 2, (height - gap * 3) / 2]
  const animal = findAnimal(words)
  // Only the first 60 characters describe the hero, while animals and things are looked for in all
  // the words.
  const hero = describePerson(words.slice(0, 60), '')
  const thing = findThings(words)[0] ?? findThings('a cup')[0]
  pen.times(4, index => {
    const [x, y] = [gap + (index % 2) * (wide + gap), gap + Math.floor(index / 2) * (tall + gap)]
    drawInside(scene, x, y, wide, tall, inner => {
      if (index === 1) drawBackdrop(inner, ['#ffd166', '#fff3c9'])
      else drawPlace(inner, PANELS[index])
      const middle = inner.width / 2
      // The second panel shows the thing alone, large and in the middle. In the third it is
      // smaller and 70 to the right, since the hero jumps 62 to the left.
      if (index === 1 || index === 2)
        pen.place(
          { x: middle + (index - 1) * 70, y: inner.height * 0.92, scale: index === 1 ? 1.25 : 0.8 },
          () => thing?.draw(pen),
        )
      if (index === 1) return
      const at = index === 2 ? middle - 62 : middle
      if (animal)
        pen.place({ x: at, y: inner.height * 0.72, scale: 1.2 }, () =>
          drawAnimalHead(pen, animal.kind, { ...animal, isSleepy: index === 3 }),
        )
      else
        pen.place({ x: at, y: inner.height * 1.14, scale: 0.98 }, () =>
          drawFigure(pen, { ...hero, mood: index === 3 ? 'calm' : 'laugh' }, index === 2 ? 'jump' : 'stand'),
        )
      // The second panel has already returned here, so a bubble stands only in the first and the
      // last.
      if (index !== 2) drawBubble(inner, inner.width * 0.76, 44)
    })
    // The frame is drawn outside of `drawInside`, or the clip would cut off the outer half of its
    // line.
    pen.rect(x, y, wide, tall, 'none', { stroke: '#1f1a2e', 'stroke-width': 3.4, rx: 3 })
  })
}

/** A speech bubble that says it in signs. */
export function drawBubble({ pen }: Scene, x: number, y: number, size = 1) {
  // Around its origin the bubble reaches 62 to both sides, 26 up and 42 down to the tip of its
  // tail. In a panel 300 wide it ends at 228 + 62 = 290, just within the edge.
  pen.place({ x, y, scale: size }, () => {
    pen.path(
      'M-48 -26H48C60 -26 62 -18 62 -4C62 12 58 20 46 20H-10L-34 42L-28 20H-46C-58 20 -62 12 -62 -4C-62 -18 -60 -26 -48 -26Z',
      '#ffffff',
    )
    for (const dot of [-26, 0, 26]) pen.circle(dot, -3, 6.5, '#2a2340')
  })
}

/** A stamp with its teeth, on dark paper. */
export function drawStamp(scene: Scene) {
  const { pen, width, height, words } = scene
  pen.cover(pen.linear(['#2f4a5f', '#1d2f44'], 1, 1))
  const [left, top, wide, tall] = [width * 0.1, height * 0.09, width * 0.8, height * 0.82]
  pen.rect(left + 4, top + 6, wide, tall, '#0c1422', { opacity: 0.5 })
  pen.rect(left, top, wide, tall, '#fdf6e4')
  // The teeth aren't cut out but painted in a colour close to the dark ground. Whoever changes
  // that ground has to change this too.
  const hole = (x: number, y: number) => pen.circle(x, y, 4.6, '#28405a')
  // The extra 1 keeps the last hole, in the corner, when the added steps come out slightly above
  // the full width.
  for (let x = left; x <= left + wide + 1; x += wide / 18) for (const y of [top, top + tall]) hole(x, y)
  for (let y = top; y <= top + tall + 1; y += tall / 24) for (const x of [left, left + wide]) hole(x, y)
  drawInside(scene, left + 17, top + 17, wide - 34, tall - 34, inner => {
    drawBackdrop(inner)
    const things = findThings(words)
    const animal = findAnimal(words)
    const [x, y] = [inner.width / 2, inner.height * 0.76]
    if (animal) pen.place({ x, y: y - 80, scale: 1.7 }, () => drawAnimalHead(pen, animal.kind, animal))
    else if (/queen|king|woman|man\b/.test(words))
      drawSmallHead(inner, describePerson(words, 'crown'), x, y - 70, 200)
    else
      pen.place({ x, y, scale: 1.35 }, () =>
        (
          things[0] ?? findThings(pen.pick(['a lantern', 'a lighthouse boat', 'a cup', 'a paper fox']))[0]
        )?.draw(pen),
      )
    // This strip in the colour of the paper covers the lower end of the picture, so it comes after
    // it, and the stars after the strip.
    pen.rect(0, inner.height - 40, inner.width, 40, '#fdf6e4')
    pen.times(3, index => drawStar(pen, inner.width / 2 + (index - 1) * 34, inner.height - 19, 11, '#c9433c'))
  })
  // The postmark comes after the picture and outside its clip: it reaches 22 beyond the edge of
  // the paper.
  pen.circle(left + wide - 12, top + 26, 34, 'none', { stroke: '#20202c', 'stroke-width': 3, opacity: 0.4 })
  pen.times(4, index =>
    pen.line(`M${left + wide - 70} ${top + 12 + index * 9}q10 -6 20 0t20 0t20 0t20 0`, '#20202c', 2.4, {
      opacity: 0.34,
    }),
  )
}

/** A picture in a strong frame with an ornament below, as on cards and book covers. */
export function drawCard(scene: Scene, frame: Colour, draw: Draw) {
  const { pen, width, height } = scene
  pen.cover(frame)
  // The rim is the same on the left, on the right and at the top, and the foot replaces it below.
  // A card of 300 by 400 has a rim of 21 and a foot of 48, so its picture is 258 by 331.
  const [rim, foot] = [width * 0.07, height * 0.12]
  drawInside(scene, rim, rim, width - rim * 2, height - rim - foot, draw)
  pen.rect(rim, rim, width - rim * 2, height - rim - foot, 'none', {
    stroke: darken(frame, 0.45),
    'stroke-width': 3,
  })
  const middle = height - foot / 2
  pen.times(5, index => {
    const x = width / 2 + (index - 2) * width * 0.15
    if (index % 2) pen.circle(x, middle, 6, darken(frame, 0.4))
    else drawStar(pen, x, middle, 12, lighten(frame, 0.65), 8)
  })
}

/** As big and as loud as posters are. */
export function drawBoldPoster(scene: Scene) {
  const { pen, width, height, words } = scene
  // The first match wins: a green thing in sunlight gets the green ground.
  const ground = /yellow/.test(words)
    ? '#fcbf49'
    : /green/.test(words)
      ? '#1f5f4a'
      : /sunlight/.test(words)
        ? '#f77f00'
        : '#d62828'
  pen.cover(ground)
  // 14 steps of 0.449 make one full turn, so the number of rays and the step have to change
  // together.
  pen.times(14, index =>
    pen.path(
      `M${width / 2} ${height * 0.48}L${width / 2 + Math.cos(index * 0.449) * 900} ${height * 0.48 + Math.sin(index * 0.449) * 900}L${width / 2 + Math.cos(index * 0.449 + 0.2) * 900} ${height * 0.48 + Math.sin(index * 0.449 + 0.2) * 900}Z`,
      lighten(ground, 0.22),
    ),
  )
  // With this limit the circle ends at 0.45 + 0.39 × 0.9 = 0.8 of the height at the lowest, above
  // the strip that starts at 0.88.
  const size = Math.min(width, height * 0.9)
  pen.circle(width / 2, height * 0.45, size * 0.39, '#fff3d4')
  // The word itself comes later, across the middle.
  if (/letters are made of/.test(words)) return
  pen.startFigure()
  // What is said about the background, up to the next comma, is taken out first, so that nothing
  // named there becomes the motif.
  const thing =
    findThings(words.replace(/background .*?,/, ''))[0] ??
    findThings(pen.pick(['a megaphone', 'a lemon', 'a boot', 'a windmill', 'an umbrella']))[0]
  pen.place({ x: width / 2, y: height * 0.45 + size * 0.27, scale: (size / 300) * 1.18 }, () =>
    thing?.draw(pen),
  )
  pen.rect(0, height * 0.88, width, height * 0.12, '#003049')
  pen.times(9, index =>
    pen.rect(
      width * (0.08 + index * 0.095),
      height * 0.915,
      width * 0.075,
      height * 0.05,
      index % 3 ? '#fff3d4' : '#fcbf49',
      { rx: 3 },
    ),
  )
}

/** Portraits in a row, each in its own frame. */
export function drawPortraitRow(scene: Scene) {
  const { pen, width, height } = scene
  const wall = pen.pick(['#3f6f78', '#c9674f', '#e9dcc6', '#5b4a8a'])
  pen.cover(pen.linear([lighten(wall, 0.1), darken(wall, 0.1)]))
  const count = width > height ? 4 : 2
  // Two margins of 0.07 and the frames' 0.86 fill the width.
  const [wide, gap] = [(width * 0.86) / count, width * 0.07]
  const tall = Math.min(height * 0.74, wide * 1.25)
  pen.startFigure()
  pen.times(count, index => {
    const [x, y] = [gap + index * wide + wide * 0.06, (height - tall) / 2]
    const person = describePerson(`${index % 2 ? 'a man' : 'a woman'} in frame ${index + 3}`, '')
    pen.rect(x + 3, y + 6, wide * 0.88, tall, '#1a0f33', { opacity: 0.3 })
    pen.rect(x, y, wide * 0.88, tall, index % 2 ? '#f6efe0' : '#d9a441')
    drawInside(scene, x + 7, y + 7, wide * 0.88 - 14, tall - 14, inner => {
      drawBackdrop(inner)
      // The smaller scale wins, so that 230 by 380 units of a portrait fit. Its point at 150, 392
      // lands in the middle of the lower edge.
      const scale = Math.min(inner.height / 380, inner.width / 230)
      pen.place({ x: inner.width / 2 - 150 * scale, y: inner.height - 392 * scale, scale }, () =>
        drawPortrait(pen, person),
      )
    })
  })
}
