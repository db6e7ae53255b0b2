import { genUniqueId } from '#/domain/forms/model/genUniqueId'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { type CanvasSize, ElementName } from './Drawing'
import { pickAttrs } from './pickAttrs'
import { centerPosition } from './place'

const BOX = { width: 300, height: 300 }
const LOOK = { cornerRadius: 0, scaleX: 1, scaleY: 1, fillPatternRepeat: 'no-repeat', mode: 'fill' }

const createPicture = (attrs: CanvasNode['attrs']): CanvasNode => ({
  className: 'Rect',
  attrs: { ...BOX, ...LOOK, ...attrs, id: `canvas_image_ordinary_${genUniqueId()}`, name: ElementName.Image },
})

/** A place for a new picture, in the middle of the canvas. */
export const createPictureElement = (size: CanvasSize): CanvasNode => createPicture(centerPosition(BOX, size))

/** A place for a picture of one's own, exactly where another node's was. */
export function createPictureInstead({ attrs, children = [] }: CanvasNode): CanvasNode {
  const { width, height, scaleX = 1, scaleY = 1 } = attrs as Record<string, number>
  return createPicture({
    ...pickAttrs(attrs, ['x', 'y', 'rotation', 'skewX', 'skewY']),
    ...pickAttrs(children[0]?.attrs ?? attrs, ['cornerRadius', 'mode']),
    width: width * scaleX,
    height: height * scaleY,
  })
}
