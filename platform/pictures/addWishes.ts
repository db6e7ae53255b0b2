/*
 * Turns the wording of a prompt into an SVG layer of light, furniture and weather, seeded with the
 * prompt's own hash. Glow comes first, then furniture, then weather, so that later shapes lie over
 * earlier ones.
 */
import { hashText } from './kit/chance'
import { chooseLight } from './kit/chooseLight'
import { Pen } from './kit/Pen'
import type { Scene } from './kit/Scene'
import { drawWeather } from './places/drawPlace'
import { findThings } from './things/findThings'
import { drawLamp } from './things/furniture'
import { drawPlant } from './things/plants'

const SHORT_SIDE = 300

/** What a prompt wants in a given photo: light, weather, something to sit on. */
export function addWishes(prompt: string, width: number, height: number): Buffer {
  // A photo of 600 by 900 gives a unit of 2: the pen works on 300 by 450, and the SVG gets the
  // full size back at the end.
  const unit = Math.min(width, height) / SHORT_SIDE
  const words = prompt.toLowerCase()
  const pen = new Pen(hashText(prompt), width / unit, height / unit, 'round')
  const scene: Scene = {
    pen,
    width: pen.width,
    height: pen.height,
    light: chooseLight(words, pen.random),
    text: prompt,
    words,
    wish: words,
  }
  if (/golden hour|sunset|late afternoon|window light/.test(words)) {
    pen.glow(pen.width * 0.12, pen.height * 0.08, pen.height * 0.75, '#ffc46b', 0.55)
  }
  if (/same room/.test(words)) furnish(scene)
  drawWeather(scene)
  return pen.svg('all', width, height)
}

function furnish({ pen, width, height, words }: Scene) {
  const [seat] = findThings(
    /record player/.test(words) ? 'a record' : /desk/.test(words) ? 'a chair' : 'an armchair',
  )
  const scale = height / 420
  pen.shadow(width * 0.52, height * 0.92, 100 * scale, 0.5)
  // Without a found seat nothing is drawn here, but the shadow, lamp and plant stay.
  pen.place({ x: width * 0.52, y: height * 0.92, scale }, () => seat?.draw(pen))
  drawLamp(pen, width * 0.7, height * 0.91, scale * 1.2)
  drawPlant(pen, width * 0.3, height * 0.94, scale, '#fbf3e4')
}
