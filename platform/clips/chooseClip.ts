import { readdirSync } from 'node:fs'
import { join } from 'node:path'
import { FILM_SECONDS } from './shoot'

const FOLDER = import.meta.dirname

type Clip = {
  name: string
  video: string
  cover: string
  /** Somebody from a photo can play in it, or the photo itself moves. */
  takesGuests: boolean
}

const TAKES_GUESTS = [
  'wink',
  'cat',
  'snow',
  'puppet',
  'polka',
  'film',
  'forecast',
  'moon',
  'dancer',
  'captain',
  'disco',
  'snowday',
  'neonwalk',
  'kites',
  'crown',
  'shadows',
  'lion',
]

// The films of the opening world by their seeds; every other seed takes its turn.
const MADE_FOR: Record<string, string> = {
  wink: '351 501-502 7012-7014',
  puppet: '352 1201-1202 7034-7035',
  galaxy: '1801-1802 7053-7055',
  cat: '2301-2302 7066-7069',
  lion: '2401-2402 7070-7071',
  spa: '2701-2702 7081-7084',
  polka: '353 2901-2902 7088-7091',
  wok: '3501-3502 7109-7112 7194',
  harbour: '5301-5302 7168-7170',
  snow: '5401 7171-7172',
  rain: '5501-5502 7173-7175',
  film: '355 5601-5602 7176-7178',
  forecast: '356 5701-5702 7179-7181',
  moon: '357 5801-5802 7182-7184',
  dancer: '354 5901-5902 7185-7188',
  shadows: '6001-6002 7189-7191',
  captain: '361',
  disco: '362',
  snowday: '363',
  neonwalk: '364',
  kites: '365',
  crown: '366',
}

/** How long films are of which their apps say so, in seconds. */
const LENGTHS: Record<string, number> = {
  film: 11,
  cat: 5,
  snowday: 5,
  neonwalk: 5,
  kites: 5,
  crown: 5,
}

export const lengthOf = (film: string) => LENGTHS[film] ?? FILM_SECONDS

/** The recorded clip for a seed: addresses of the video file and of its first frame. */
export function chooseClip(seed: number): Clip {
  const names = readdirSync(FOLDER)
    .filter(name => name.endsWith('.mp4'))
    .map(name => name.replace('.mp4', ''))
    .sort()
  const name = names.find(film => isMadeFor(film, seed)) ?? names[seed % names.length] ?? 'missing'
  return {
    name,
    takesGuests: TAKES_GUESTS.includes(name),
    video: join(FOLDER, `${name}.mp4`),
    cover: join(FOLDER, `${name}.jpg`),
  }
}

function isMadeFor(name: string, seed: number): boolean {
  const ranges = MADE_FOR[name]?.split(' ') ?? []
  return ranges.some(range => {
    const [first = 0, last = first] = range.split('-').map(Number)
    return seed >= first && seed <= last
  })
}
