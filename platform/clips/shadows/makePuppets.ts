import sharp from 'sharp'
import { evenLight } from '../../pictures/guests/evenLight'
import type { CutOut } from '../../pictures/guests/Guest'
import { findHair } from '../../pictures/heads/findHair'
import { leaveOthers } from '../../pictures/heads/leaveOthers'
import { measureFace, neckOf } from '../../pictures/heads/measureFace'
import type { Sheet } from '../../pictures/kit/Pen'
import { readHat } from '../../pictures/toys/readHat'
import type { Box, Photo, Point } from '../../sight/Seen'
import { changeFaces, closeEyes } from '../closeEyes'
import { followScissors } from '../dolls/followScissors'
import { takePaperHead } from '../dolls/takePaperHead'
import { moveFace } from '../moveFace'
import { openMouth } from '../openMouth'
import { cutLeather } from './cutLeather'

/**
 * Somebody's head of leather; the box is measured from below the chin, in lengths from there to the eyes. Animals and
 * things are cut as a whole, without a body: their box is measured from the ground, in units of the stage.
 */
export type Puppet = {
  head: Sheet
  blinking: Sheet
  /** With an open mouth. */
  speaking?: Sheet
  box: Box
  /** No crown fits on top of a hat. */
  hasHat?: boolean
  isWhole?: boolean
}

const MOST = 2
/** How far a mouth opens, in lengths from the eyes to the chin. */
const OPEN = 0.13
const SIDE = 620
/** From the eyes to the chin, in parts of that. */
const LENGTH = 0.2

/** The people in a photo as shadow puppets, from left to right. */
export async function makePuppets(given: Photo): Promise<Puppet[]> {
  const photo = evenLight(given)
  const faces = photo.seen.faces.slice(0, MOST).toSorted((a, b) => a.box.x - b.box.x)
  return Promise.all(
    faces.map(async face => {
      const small = await takePaperHead(leaveOthers(photo, face), face, SIDE * LENGTH)
      const [own] = small.seen.faces
      const { chin, length } = measureFace(own)
      const { sheet, box } = await followScissors(small)
      const corner: Point = [box.x, box.y]
      const closed = await closeEyes(sheet, [own], corner)
      const open = await changeFaces(sheet, [own], corner, (raster, moved) =>
        openMouth(moveFace(raster, moved, { smile: 1 }), moved, length * OPEN),
      )
      const place = own.points.map(([left, top]): Point => [left - box.x, top - box.y])
      const [x, y] = [(box.x - neckOf(own)) / length, (box.y - chin[1]) / length]
      return {
        head: await cutLeather(sheet, place),
        blinking: await cutLeather(closed, place),
        speaking: await cutLeather(open, place),
        hasHat: readHat(photo, face, findHair(photo, face)) !== undefined,
        box: { x, y, width: box.width / length, height: box.height / length },
      }
    }),
  )
}

/** How large a figure is that is cut as a whole. */
const WHOLE = { width: 190, height: 200 }

export async function makeWholePuppet({ sheet }: CutOut): Promise<Puppet> {
  const small = sharp(sheet.file).resize({ width: SIDE, height: SIDE, fit: 'inside' }).png()
  const { data: file, info } = await small.toBuffer({ resolveWithObject: true })
  const head = await cutLeather({ file, width: info.width, height: info.height })
  const scale = Math.min(WHOLE.width / sheet.width, WHOLE.height / sheet.height)
  const [width, height] = [sheet.width * scale, sheet.height * scale]
  return { head, blinking: head, box: { x: -width / 2, y: -height, width, height }, isWhole: true }
}
