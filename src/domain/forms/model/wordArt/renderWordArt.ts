import { WordArtTextStyle } from '#/foundation/config/formConstants'
import type { FormItemOf } from '../FormItem'
import { drawArea, drawText } from './drawWordArt'
import { fitCanvas } from './fitCanvas'
import { changeWordArt, readWordArt } from './wordArtData'
import { loadWordArtFont } from './wordArtFonts'
import { FRAME, ratioToArea } from './wordArtGeometry'

/** Pictures are as sharp as on a dense screen, whatever the device. */
const PIXEL_RATIO = 4

/** Draws a form's word art as the picture that goes with a run. `ratio` is that of the run's size, "3:4". */
export async function renderWordArt(item: FormItemOf<'wordArt'>, ratio = '1:1'): Promise<Blob> {
  const data = readWordArt(item.canvasInfo, item.text)
  await loadWordArtFont(data.fontFamily)

  const isHidden = item.artType === WordArtTextStyle.hiddenWord
  const area = ratioToArea(ratio)
  const frame = document.createElement('canvas')
  const context = fitCanvas(frame, PIXEL_RATIO)
  if (!context) throw new Error('The word art cannot be drawn')
  drawArea(context, area, isHidden ? 'black' : 'white')
  // Measured again: the font may have come only now.
  drawText(context, changeWordArt(data, { fill: isHidden ? 'white' : 'black' }))

  const picture = document.createElement('canvas')
  picture.width = area.width * PIXEL_RATIO
  picture.height = area.height * PIXEL_RATIO
  const [left, top] = [(FRAME - area.width) / 2, (FRAME - area.height) / 2]
  picture.getContext('2d')?.drawImage(frame, -left * PIXEL_RATIO, -top * PIXEL_RATIO)
  return new Promise((resolve, reject) => {
    picture.toBlob(
      blob => (blob ? resolve(blob) : reject(new Error('The word art cannot be saved'))),
      'image/png',
    )
  })
}
