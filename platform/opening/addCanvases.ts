/*
 * Puts the canvas templates of the catalogue into the world, each with its written content, its
 * cover and the pictures its elements show. Templates belong to nobody, hence the empty user id.
 */
import { CANVAS_PICTURES, pictureName, writeCanvas } from '../canvases/writeCanvas'
import { pickLook } from '../keeping/placeFiles'
import type { Opening } from './Opening'

export function addCanvases(opening: Opening) {
  for (const canvas of opening.catalogue.canvases.templates) {
    const { id, name, size, labels, elements } = canvas
    // An element without a height is square. The index counts elements without a picture too, so
    // names follow the position in the template.
    elements.forEach(({ picture, width, height = width }, index) => {
      if (!picture) return
      const { seed, prompt } = picture
      const style = opening.catalogue.styles.styles.find(other => other.id === picture.style)
      const sketch = { seed, prompt, width, height, ...(style ? pickLook(style) : {}) }
      opening.place(`${CANVAS_PICTURES}${pictureName(canvas, index)}`, { kind: 'picture', sketch })
    })
    const cover = `${id}.jpg`
    opening.place(`assets/canvas/cover_image/${cover}`, { kind: 'canvas', id })
    const content = writeCanvas(canvas)
    opening.world.canvases[id] = { id, userId: '', name, size, labels, content, cover }
  }
}
