import { Group } from 'konva/lib/Group.js'
import { Shape } from 'konva/lib/Shape.js'
import { Rect } from 'konva/lib/shapes/Rect.js'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { patternOf } from '../model/fitPicture'
import { createFittingText, createText } from './createText'
import { OUTLINES } from './outlines'
import { type Look, readLook } from './readLook'

/** What elements show that does not stand in the drawing, by their ids. */
export interface Contents {
  pictures: Map<string, HTMLImageElement>
  /** What other nodes have written. */
  texts?: Map<string, string>
  /** The name by which these letters are known here. */
  findLetters?: (family: string, fontStyle: string) => string
}

/** An element of a drawing for the scene library. The editor and whoever prints a canvas draw it by this. */
export function createElement(element: CanvasNode, contents: Contents): Group | Shape {
  const { className, attrs, children } = element
  const look = readLook(attrs)
  const picture = contents.pictures.get(String(attrs.id))
  if (picture) return createPicture(element, look, picture)
  if (children) return createGroup(element, look, contents)
  if (className === 'Text') return createText(withLetters(look, contents))
  const outline = OUTLINES[className]
  if (!outline) return new Rect({ ...look, perfectDrawEnabled: false })
  return new Shape({
    ...look,
    perfectDrawEnabled: false,
    sceneFunc(context, shape) {
      context.beginPath()
      outline(context, shape.width(), shape.height(), shape.attrs)
      context.fillStrokeShape(shape)
    },
  })
}

/** In place of another node's picture, too: then it lies where its ground lay. */
function createPicture({ attrs, children }: CanvasNode, look: Look, picture: HTMLImageElement) {
  const { width = picture.width, height = picture.height } = look
  const ground = children?.find(({ className }) => className === 'Rect')
  const { mode, cornerRadius } = { ...attrs, ...ground?.attrs }
  return new Rect({
    ...look,
    ...readLook({ cornerRadius }),
    width,
    height,
    fill: undefined,
    fillPatternImage: picture,
    fillPatternRepeat: 'no-repeat',
    ...patternOf({ width, height }, picture, mode),
    perfectDrawEnabled: false,
  })
}

function createGroup({ attrs, children = [] }: CanvasNode, look: Look, contents: Contents) {
  const group = new Group({ ...look })
  const text = contents.texts?.get(String(attrs.id))
  const label = children.find(({ className }) => className === 'Text')
  // Without the colour behind it, which only shows whose text it will be.
  if (label && text !== undefined)
    group.add(createFittingText(withLetters({ ...readLook(label.attrs), text }, contents)))
  else
    group.add(...children.map(child => (isLow(child) ? createLabel(child) : createElement(child, contents))))
  return group

  /** The name that stands for a text gets as small as the text would. */
  function createLabel(child: CanvasNode) {
    return createFittingText(withLetters(readLook(child.attrs), contents))
  }
}

/** Whether its letters have room in their box. Larger ones shall be seen as they were chosen. */
const isLow = ({ className, attrs: { fontSize, lineHeight = 1, height } }: CanvasNode) =>
  className === 'Text' && Number(fontSize) * Number(lineHeight) <= Number(height)

function withLetters(look: Look, { findLetters }: Contents): Look {
  const { fontFamily = 'Inter', fontStyle = '' } = look
  return { ...look, fontFamily: findLetters?.(fontFamily, fontStyle) ?? fontFamily }
}
