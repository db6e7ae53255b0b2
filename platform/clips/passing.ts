import type { Pen } from '../pictures/kit/Pen'
import { describePerson } from '../pictures/people/describePerson'
import { drawFigure } from '../pictures/people/figures'
import type { Point } from '../sight/Seen'
import { flow, sway } from './motion'

/** One moment of what passes through a film: `time` runs from 0 to 1 while the film lasts. */
export type Pass = (pen: Pen, time: number, seconds: number) => void

const PASSING: [RegExp, Pass][] = [
  [/\bsnow(?!man)/, (pen, time, seconds) => drawFalling(pen, 110, time * seconds, drawFlake)],
  [
    /leaves|leaf|petals|blossom/,
    (pen, time, seconds) => drawFalling(pen, 26, time * seconds * 0.7, drawLeaf),
  ],
  [/\brain|drops|drizzle|storm/, (pen, time, seconds) => drawFalling(pen, 44, time * seconds * 4, drawDrop)],
  [/confetti|party|birthday/, (pen, time, seconds) => drawFalling(pen, 60, time * seconds, drawScrap)],
  [/\b(?:one|an?) (?:gull|bird|swallow)\b/, drawBird],
  [/gulls|birds|swallows|the (?:gull|bird|swallow)\b/, drawBirds],
  [/lamp|candle|lantern|fire\b|neon/, drawFlicker],
  [/steam|smoke|mist|\bfog/, drawSteam],
  [/people arrive/, drawBoat],
  [/people (?:walk|come|pass)|passers-by|somebody walks|crowd/, drawWalkers],
]

/** What comes from the sky does not get into rooms, and by day no lamp shows outside. */
const WEATHER = /snow(?!man)|leaves|leaf|petals|blossom|rain|drops|drizzle|storm|gull|bird|swallow|mist|fog/g

const LAMPS = /lamp|candle|lantern|neon/g

export const leaveOutWeather = (words: string) => words.replace(WEATHER, '')
export const leaveOutLamps = (words: string) => words.replace(LAMPS, '')

/** What would pass behind people is not drawn over them. */
const FAR: Pass[] = [drawBoat, drawWalkers, drawBird, drawBirds]

export const findPassing = (words: string, hasPeople: boolean): Pass[] =>
  PASSING.flatMap(([pattern, draw]) =>
    pattern.test(words) && !(hasPeople && FAR.includes(draw)) ? [draw] : [],
  )

/** Things on their way down, slowly from left to right; large ones are near and fast. */
function drawFalling(
  pen: Pen,
  count: number,
  way: number,
  draw: (pen: Pen, size: number, turn: number) => void,
) {
  const { width, height } = pen
  pen.times(count, index => {
    const [startX, startY, size] = [pen.random(), pen.random(), pen.between(0.5, 1.5)]
    const y = flow(startY * (height + 40), way * size * 0.16, height + 40) - 20
    const x = flow(startX * (width + 40), way * size * 0.03, width + 40) - 20
    pen.place({ x: x + sway(way / 4, 1, index / 7) * 6, y }, () => draw(pen, size, way * 60 + index * 50))
  })
}

const drawFlake = (pen: Pen, size: number) => pen.circle(0, 0, size * 1.9, '#ffffff', { opacity: 0.86 })

const drawDrop = (pen: Pen, size: number) =>
  pen.line(`M0 0l-1 ${size * 15}`, '#e4f1fb', size * 0.7, { opacity: 0.5 })

function drawScrap(pen: Pen, size: number, turn: number) {
  pen.place({ turn: turn * 2, scale: size, scaleY: size * Math.abs(sway(turn / 90)) }, () =>
    pen.path('M-3 -2H3V2H-3Z', pen.pick(['#ff5d73', '#ffd23f', '#3bceac', '#6a4cff', '#ff9f1c'])),
  )
}

function drawLeaf(pen: Pen, size: number, turn: number) {
  pen.place({ turn, scale: size, scaleY: size * (0.5 + Math.abs(sway(turn / 300)) * 0.5) }, () =>
    pen.path('M-6 0Q0 -6 7 0Q0 5 -6 0Z', pen.pick(['#d9762f', '#c9452f', '#e0a93c', '#a8562f'])),
  )
}

function drawBird(pen: Pen, time: number) {
  drawFlock(pen, time, 1)
}

function drawBirds(pen: Pen, time: number) {
  drawFlock(pen, time, 3)
}

function drawFlock(pen: Pen, time: number, count: number) {
  pen.times(count, index => {
    const x = flow(pen.width * (0.1 + index * 0.3), time * 0.6, pen.width + 60) - 30
    const y = pen.height * (0.14 + index * 0.07) + sway(time, 2, index / 3) * 8
    const tip = y - sway(time, 8, index / 4) * 6
    const upper = `M${x - 14} ${tip}Q${x - 5} ${y - 7} ${x} ${y - 1}Q${x + 5} ${y - 7} ${x + 14} ${tip}`
    // Light above and grey below shows before every sky.
    pen.path(`${upper}Q${x + 5} ${y - 3} ${x} ${y + 2.6}Q${x - 5} ${y - 3} ${x - 14} ${tip}Z`, '#f4f5f8', {
      stroke: '#5b6478',
      'stroke-width': 0.5,
    })
  })
}

/** What is hot steams: `find` says where the middle of its rim is at a moment, in parts of the picture, and `wide` how wide that is. */
export function steamFrom(find: (time: number) => Point, wide: number): Pass {
  return (pen, time, seconds) => {
    const [x, y] = find(time)
    const size = wide * pen.width
    pen.times(26, index => {
      const share = flow(index / 26, (time * Math.round(seconds)) / 3, 1)
      const curl = sway(share * 0.9 + (index % 3) / 3 - time, 1) * size * 0.24 * share
      const at = x * pen.width + ((index % 3) - 1) * size * 0.16 + curl
      const fade = Math.sin(share * Math.PI) ** 0.8
      pen.glow(at, y * pen.height - share * size * 1.05, size * (0.07 + share * 0.17), '#ffffff', 0.42 * fade)
    })
  }
}

/** Once in a film the light goes, and comes back. */
function drawFlicker(pen: Pen, time: number) {
  const isOut = (time > 0.5 && time < 0.54) || (time > 0.57 && time < 0.59)
  if (!isOut)
    pen.glow(pen.width * 0.72, pen.height * 0.42, pen.height * 0.4, '#ffcf7a', 0.34 + sway(time, 5) * 0.04)
}

function drawSteam(pen: Pen, time: number) {
  pen.times(7, index => {
    const share = flow(index / 7, time * 2, 1)
    const x = pen.width * (0.2 + index * 0.1) + sway(time, 1, index / 7) * 14
    pen.glow(x, pen.height * (1 - share * 0.7), 40 + share * 40, '#ffffff', 0.4 * Math.sin(share * Math.PI))
  })
}

/** Where a boat floats, in parts of the height, and how long it is, in parts of the width. */
const BOAT = { y: 0.59, long: 0.22 }

/** Whoever arrives at the water comes in a boat, with a lamp at its bow: dark before the light, and mirrored below. */
function drawBoat(pen: Pen, time: number) {
  const [x, y] = [pen.width * (-0.16 + time * 0.78), pen.height * BOAT.y + sway(time, 2) * 1.6]
  const scale = (pen.width * BOAT.long) / 100
  const draw = () => {
    pen.path('M-50 -9Q-44 6 -30 8H32Q46 4 54 -13Q20 -6 -50 -9Z', '#15121b')
    for (const [seat, tall] of [
      [-27, 1],
      [-6, 0.9],
      [14, 1.06],
    ]) {
      const lean = sway(time, 4, seat / 50)
      pen.path(
        `M${seat - 6.5} -6Q${seat - 7} ${-18 * tall} ${seat + lean} ${-19 * tall}Q${seat + 7} ${-18 * tall} ${seat + 6.5} -6Z`,
        '#15121b',
      )
      pen.ellipse(seat + lean * 1.5, -23.5 * tall, 3.6, 4.5, '#15121b')
    }
    pen.line(`M-10 -12L${-30 + sway(time, 5) * 9} 12`, '#15121b', 1.3)
    pen.line('M50 -11V-27', '#15121b', 1.1)
  }
  pen.withoutLight(() =>
    pen.blur(0.35, () => {
      pen.place({ x, y: y + 7 * scale, scale, scaleY: -scale * 0.7, opacity: 0.3 }, draw)
      pen.place({ x, y, scale, turn: sway(time, 2, 0.2) * 1.6 }, draw)
    }),
  )
  pen.glow(x + 50 * scale, y - 28 * scale, 13 * scale, '#ffd08a', 0.95)
  pen.place({ x: x + 50 * scale, y: y + 26 * scale, scale: 1, scaleY: 3 }, () =>
    pen.glow(0, 0, 6 * scale, '#ffc070', 0.5),
  )
}

const WALKERS = ['a woman in a red coat', 'a man in a blue coat']

/** They pass right before the lens, against the light and out of focus: drawn faces would not fit a photo. */
function drawWalkers(pen: Pen, time: number, seconds: number) {
  const scale = (pen.height / 260) * 1.15
  pen.blur(pen.height * 0.024, () =>
    pen.recast(['#0c0a10', '#0c0a10', '#0c0a10'], undefined, () =>
      WALKERS.forEach((words, index) => {
        const x = pen.width * (time * 2.6 - 0.4 - index * 0.9)
        const step = Math.floor(time * seconds * 3 + index) % 2
        pen.place({ x, y: pen.height * 1.56 - step * 5, scale }, () =>
          drawFigure(pen, { ...describePerson(words, ''), outfit: 'coat' }, step ? 'walk' : 'stand'),
        )
      }),
    ),
  )
}
