/*
 * Paints single moments of small scenes, each chosen by its key in ACTORS. An entry gets the scene
 * and a time, works out its positions from that time and paints from the back to the front, so the
 * order of the calls decides what hides what. Nothing is kept here between two moments. Two of the
 * entries, the puppet and the film, put in the cut-out of a star if it has one, and otherwise draw
 * somebody of their own.
 */
import { drawAnimalHead } from '../pictures/animals/animalHeads'
import { drawSitting } from '../pictures/animals/drawAnimal'
import type { CutOut } from '../pictures/guests/Guest'
import { placeGuest } from '../pictures/guests/placeGuest'
import type { Scene } from '../pictures/kit/Scene'
import { describePerson } from '../pictures/people/describePerson'
import { drawPortrait } from '../pictures/people/faces'
import { drawFigure } from '../pictures/people/figures'
import { drawKitchen } from '../pictures/places/homes'
import { drawCloud, drawStars } from '../pictures/places/landscapes'
import { drawBackdrop, drawTable } from '../pictures/places/rooms'
import { drawHillTown, drawStreet } from '../pictures/places/towns'
import { drawWindow } from '../pictures/things/furniture'
import { drawRobot } from '../pictures/things/toys'

import { type DrawMoment, flow, sway, TURN } from './motion'
import { drawDoorway, projectFilm } from './silentFilm'

const MIRA = 'a young woman with curly hair on a ferry deck, smiling into the wind'

/** Somebody who moves. */
export const ACTORS: Record<string, DrawMoment> = {
  cat(scene, time) {
    const { pen, width, height } = scene
    // The table gets a copy of the scene with empty words; the scene itself keeps its own.
    drawTable({ ...scene, words: '' })
    drawWindow(
      pen,
      width * 0.14,
      height * 0.08,
      width * 0.72,
      height * 0.54,
      ['#6fb3e0', '#cfe8f2'],
      '#fffaf0',
    )
    // The clip has the window's left, top and width, but is 0.5 of the height instead of 0.54, so
    // clouds stop short of the lower frame. Whoever moves the window must move this too.
    pen.place(
      { clip: `M${width * 0.14} ${height * 0.08}h${width * 0.72}v${height * 0.5}h${-width * 0.72}Z` },
      () =>
        pen.times(3, index =>
          drawCloud(
            pen,
            flow(index * 150, time, 450) - 70,
            height * (0.2 + index * 0.1),
            0.42,
            '#ffffff',
            '#b9d3f0',
          ),
        ),
    )
    const isBlinking = time > 0.46 && time < 0.51
    const x = width / 2
    // The tail comes before the cat, which then covers its root. The root stays put; only the bend
    // and the tip follow the sway.
    pen.line(
      `M${x + 52} ${height * 0.85}q66 ${-10 + sway(time, 2) * 8} ${54 + sway(time, 2) * 16} ${-74 + sway(time, 2) * 6}`,
      '#221f2a',
      19,
    )
    // Breath goes into the height alone: where the sway is 1, scaleY is 1.28 * 1.012, about 1.295,
    // while the width stays at 1.28.
    const breath = 1 + sway(time, 2) * 0.012
    pen.place({ x, y: height * 0.88, scale: 1.28, scaleY: 1.28 * breath }, () =>
      drawSitting(pen, { kind: 'cat', coat: '#2b2833', eye: '#9fd06a', isSleepy: isBlinking }),
    )
  },
  wink(scene, time) {
    const { pen, width, height } = scene
    drawBackdrop(scene, ['#f2a65a', '#ffe0b0'])
    const isWinking = time > 0.5 && time < 0.66
    // What is described comes first, so that mood, lean and turn replace whatever the description
    // says of them.
    const person = {
      ...describePerson(MIRA, ''),
      mood: isWinking ? ('laugh' as const) : ('smile' as const),
      lean: sway(time) * 4,
      turn: sway(time) * 0.8,
    }
    // Brings the point (150, 400) of the portrait to the middle of the lower edge: enlarged by
    // 1.06, that is 159 to the left and 424 up.
    pen.place(
      { x: width / 2 - 150 * 1.06, y: height - 400 * 1.06 + sway(time, 1, 0.3) * 2, scale: 1.06 },
      () => drawPortrait(pen, person),
    )
  },
  puppet(scene, time, star) {
    const { pen, width, height } = scene
    drawBackdrop(scene, ['#6a3f9a', '#f5c987'])
    pen.rect(0, height * 0.86, width, height, '#8a5236')
    const x = width / 2 + sway(time) * (star ? 18 : 42)
    // Without the absolute value the feet would sink below the stage at 0.86. The shadow takes x
    // but not y, so it stays on the floor during a hop.
    const y = height * 0.86 - Math.abs(sway(time, 2)) * 12
    pen.shadow(x, height * 0.87, 70)
    // The strings end behind the back, however low that is.
    const back = star?.figure ? star.figure.sheet.height * fitFigure(star.figure, 215) * 0.66 : 120
    // Strings start wider apart for a star: -16 begins 64 left of the middle and ends 16 left of
    // x. A cut-out fitted to 215 high has its strings end 142 above the feet, and is itself drawn
    // 258 high by the scale of 1.2.
    for (const string of star ? [-16, -5, 6, 17] : [-60, -20, 20, 60])
      pen.line(`M${width / 2 + string * (star ? 4 : 0.7)} 0L${x + string} ${y - back}`, '#fff6e3', 1.4)
    pen.place({ x, y, scale: 1.2, turn: sway(time, 2) * 6 }, () => {
      if (star?.figure) standFigure(scene, star.figure, 215)
      else drawRobot(pen, '#5fa8d9')
    })
    // Side is 0 or 1, so side * width is the outer edge of either curtain. They come last and hang
    // in front of the puppet.
    for (const side of [0, 1])
      pen.path(
        `M${side * width} 0H${side ? width - 46 : 46}Q${side ? width - 20 : 20} ${height * 0.5} ${side ? width - 34 : 34} ${height}H${side * width}Z`,
        '#c9383f',
      )
  },
  polka(scene, time) {
    const { pen, width, height } = scene
    drawKitchen(scene)
    const hop = Math.abs(sway(time, 4))
    // The higher the hop, the smaller the shadow: at a hop of 1 the rabbit is 24 up and the shadow
    // shrinks from 80 to 60.
    pen.shadow(width / 2, height * 0.94, 80 - hop * 20)
    pen.place(
      { x: width / 2 + sway(time, 2) * 34, y: height * 0.94 - hop * 24, scale: 1.2, turn: sway(time, 2) * 9 },
      () => {
        drawSitting(pen, { kind: 'rabbit', coat: '#b4aeb9', eye: '#4a2c20', isSleepy: false })
      },
    )
  },
  lion(scene, time) {
    const { pen, width, height } = scene
    drawHillTown({ ...scene, words: '' })
    pen.rect(0, 0, width, height, '#33485a', { opacity: 0.35 })
    pen.rect(width * 0.16, height * 0.78, width * 0.68, height, '#8f9a94')
    const stone = '#a9b3ab'
    // The negative half of the sway is cut off, so the mouth rests shut between openings. Shut, it
    // is still a line, as its ellipse keeps a radius of 1.
    const open = Math.max(0, sway(time, 4)) * 12
    pen.place({ x: width / 2, y: height * 0.48, scale: 1.4 }, () => {
      pen.path('M-70 60C-84 120 -80 160 -70 190H70C80 160 84 120 70 60Z', '#98a39c')
      // The widest ring comes first, or it would hide the smaller ones.
      for (const [size, shade] of [
        [104, '#7c8a84'],
        [86, '#8f9c95'],
        [70, '#9daaa2'],
      ] as const) {
        // Sixteen locks of 22.5 degrees close the circle. Adding the size shifts each ring: 104,
        // 86 and 70 leave 14, 18.5 and 2.5 degrees beyond whole steps, so locks don't lie in line.
        pen.times(16, index => {
          const turn = index * 22.5 + size
          pen.path(
            `M-13 ${-size * 0.55}C-18 ${-size * 0.9} -4 ${-size} 8 ${-size * 1.04}C16 ${-size * 0.86} 18 ${-size * 0.7} 13 ${-size * 0.55}Z`,
            shade,
            { transform: `rotate(${turn})` },
          )
        })
      }
      drawAnimalHead(pen, 'bear', { coat: stone, eye: '#3a4440' })
      pen.ellipse(0, 31 + open * 0.4, 15, 1 + open, '#343a3f')
      pen.times(8, index => pen.ellipse(-62 + index * 18, 176 + (index % 3) * 7, 15, 7, '#7fa35c'))
    })
  },
  film(scene, time, star) {
    const { pen, width, height } = scene
    if (star?.figure) {
      // Whoever plays the part keeps hair, shoulders and clothes.
      drawDoorway(scene)
      // The outer place goes to the middle of the lower edge and the inner one goes back. So the
      // guest is placed in the picture's own coordinates, yet leans and grows from that point.
      pen.place(
        { x: width / 2, y: height, turn: sway(time) * 1.6, scale: 1.04 + sway(time, 1, 0.2) * 0.02 },
        () =>
          pen.place({ x: -width / 2, y: -height }, () => {
            placeGuest(scene, star, { face: 0.185, eyes: 0.46 })
          }),
      )
    } else {
      drawBackdrop(scene, ['#8f8474', '#e6dcc8'])
      const person = {
        ...describePerson('a woman in a film', ''),
        hairStyle: 'bob' as const,
        hat: 'wide' as const,
        lean: sway(time) * 7,
        turn: sway(time, 1, 0.2),
      }
      pen.place({ x: width / 2 - 156, y: height - 412 + sway(time, 5) * 0.8, scale: 1.04 }, () =>
        drawPortrait(pen, person),
      )
    }
    // Comes after both branches, so that it goes over a guest and a drawn woman alike.
    projectFilm(scene, time)
  },
  forecast(scene, time) {
    const { pen, width, height } = scene
    pen.cover('#8fc9e8')
    pen.ridge(pen.wave(30, 1.4), height * 0.3, '#8fbf7a')
    pen.ridge(pen.wave(20, 2), height * 0.7, '#6fa868')
    pen.circle(width * 0.24, height * 0.17, 26, '#ffd23f')
    drawCloud(pen, width * 0.6 + sway(time) * 34, height * 0.3, 0.95, '#ffffff', '#a9c0d9')
    // The drops use the same sway(time) * 34 as the cloud; with another one they would slide out
    // from under it.
    pen.times(8, index =>
      pen.line(
        `M${width * 0.36 + index * 19 + sway(time) * 34} ${height * 0.34 + flow(index * 9, time * 4, 50)}l-3 11`,
        '#3f7fd0',
        3,
      ),
    )
    pen.place({ x: width * 0.38, y: height * 0.95, scale: 0.9 }, () =>
      drawFigure(
        pen,
        {
          ...describePerson('a man in his thirties with round glasses at a kitchen table', 'suit'),
          lean: sway(time, 2) * 3,
        },
        'dance',
      ),
    )
  },
  moon(scene, time) {
    const { pen, width, height } = scene
    pen.cover(pen.linear(['#05060f', '#141a3a']))
    drawStars(pen, width, height * 0.7, 120)
    pen.circle(width * 0.74, height * 0.18, 36, pen.linear(['#6fc0f0', '#2f6fb5'], 1, 1))
    // The land is measured from the centre of the circle above, so both have to move together.
    pen.path(`M${width * 0.74 - 22} ${height * 0.18 - 14}q18 -12 28 2q10 12 -6 18q-22 4 -22 -20Z`, '#7fbf7a')
    pen.ridge(pen.wave(8), height * 0.76, pen.linear(['#d9d6cf', '#8f8c94']))
    pen.times(9, () =>
      pen.ellipse(
        pen.between(0, width),
        pen.between(height * 0.8, height),
        pen.between(8, 26),
        5,
        '#7f7c86',
        { opacity: 0.5 },
      ),
    )
    const hop = Math.abs(sway(time, 1))
    pen.shadow(width * 0.46, height * 0.88, 54 - hop * 18)
    pen.place(
      { x: width * 0.46 + sway(time) * 24, y: height * 0.88 - hop * 74, scale: 1.05, turn: sway(time) * 8 },
      () => drawAstronaut(scene),
    )
    pen.path(`M${width * 0.66} ${height * 0.93}l70 -10l22 18l-74 12Z`, '#e5484d')
  },
  dancer(scene, time) {
    const { pen, width, height } = scene
    drawStreet(scene)
    const person = describePerson('a teenager with a skateboard on a school yard, full figure', '')
    // This is -1 or 1 and never 0, so the dancer turns round at once instead of shrinking to
    // nothing on the way.
    const facing = Math.cos(time * TURN) < 0 ? -1 : 1
    pen.shadow(width / 2, height * 0.93, 72)
    // The eighths of the time numbered 1 and 5, counted from 0, show the walk: from 0.125 to 0.25
    // and from 0.625 to 0.75. The rest is dance.
    pen.place(
      {
        x: width / 2 + sway(time) * 30,
        y: height * 0.93 - Math.abs(sway(time, 4)) * 9,
        scale: facing * 1.2,
        turn: sway(time, 2) * 5,
      },
      () => drawFigure(pen, person, Math.floor(time * 8) % 4 === 1 ? 'walk' : 'dance'),
    )
  },
  shadows(scene, time) {
    const { pen, width, height } = scene
    pen.cover('#2a1210')
    // Flickers by changing the last number of the gradient, which is 0.675 where the sway is 0.
    const lamp = 0.9 + sway(time, 5) * 0.05
    pen.rect(
      14,
      24,
      width - 28,
      height * 0.78,
      pen.radial(['#fff0b8', '#f7b454', '#b5592a'], 0.5, 0.35, 0.75 * lamp),
    )
    pen.place({ x: width / 2 + sway(time) * 26, y: height * 0.8, scale: 1.2, turn: sway(time) * 5 }, () => {
      pen.path(
        'M-30 0L-18 -96C-34 -120 -20 -150 6 -154L30 -186L26 -150L52 -140L30 -128C34 -112 26 -104 20 -98L34 0Z',
        '#2a0f12',
      )
      pen.line(
        `M-14 -92L${-70 + sway(time, 2) * 12} ${-70 - sway(time, 2) * 26}M18 -92L${74 + sway(time, 2) * 10} ${-110 + sway(time, 2) * 24}`,
        '#2a0f12',
        8,
      )
      // The second stick starts at the left hand and repeats the sums of that arm's end. Change
      // one without the other and the hand comes off its stick.
      pen.line(`M0 0V70M${-70 + sway(time, 2) * 12} ${-70 - sway(time, 2) * 26}L-40 70`, '#5c2a1c', 3)
      // The dots have the middle colour of the screen, so they look like holes that light falls
      // through.
      pen.times(7, index => pen.circle(-6 + (index % 2) * 14, -84 + index * 11, 3, '#f7b454'))
      pen.circle(16, -138, 3.4, '#ffe9a8')
    })
    // Painted last, to hide the lower ends of the sticks, which reach 84 below the feet.
    pen.rect(0, height * 0.84, width, height, '#4a1f1a')
  },
}

/** Whoever is longer than high must turn on the spot without leaving the stage. */
const fitFigure = ({ sheet }: Pick<CutOut, 'sheet'>, tall: number) =>
  Math.min(tall / sheet.height, (tall * 0.76) / sheet.width)

/** Somebody from a photo, with the feet at (0, 0): cut from paper, with its white edge. */
function standFigure({ pen }: Scene, { sheet, rim }: CutOut, tall: number) {
  // The smaller scale wins. For 215, a sheet of 200 by 400 is bound by its height and gets 0.5375;
  // one of 400 by 200 is bound by its width, 163.4, and gets 0.4085.
  const scale = fitFigure({ sheet }, tall)
  const [width, height] = [sheet.width * scale, sheet.height * scale]
  const box = { x: -width / 2, y: -height, width, height }
  for (const [x, y] of [
    [-2, 0],
    [2, 0],
    [0, -2],
    [0, 2],
  ])
    pen.picture(rim, { ...box, x: box.x + x, y: box.y + y })
  // The sheet covers the four shifted rims except for what sticks out around it, which is the
  // paper edge.
  pen.picture(sheet, box)
}

/**
 * The feet are at y = 0 and everything goes up from there, to -184 at the top of the helmet; the
 * hop counts on that.
 */
function drawAstronaut({ pen }: Scene) {
  for (const side of [-1, 1]) {
    pen.rect(side * 18 - 13, -48, 26, 48, '#e9ecf2', { rx: 10 })
    pen.ellipse(side * 44, -78, 13, 30, '#f4f6fa', { transform: `rotate(${side * -28} ${side * 44} -78)` })
  }
  // The body starts 10 above the lower end it shares with the legs and is painted after limbs, so
  // it hides where they join.
  pen.rect(-36, -116, 72, 78, '#fbfcff', { rx: 22 })
  pen.rect(-18, -92, 36, 22, '#c9d0dc', { rx: 5 })
  pen.circle(-8, -81, 4, '#e5484d')
  pen.circle(6, -81, 4, '#3fa577')
  pen.circle(0, -146, 38, '#ffffff')
  pen.ellipse(4, -146, 27, 23, pen.linear(['#ffcf8a', '#c9643f', '#3a2a5c'], 1, 1))
}
