// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { elementsOf, withElements } from './elements'
import { changeLetters, changeText, createTextElement, createTextInstead } from './texts'

const size = { w: 768, h: 1024 }
const label = {
  className: 'Text',
  attrs: { name: 'text', text: 'Headline', fontSize: 24, fill: '#d62828', width: 90, height: 30 },
}
const link = {
  className: 'Group',
  attrs: { name: '3010', id: 'link', x: 7, y: 9, rotation: 30, width: 90, height: 30 },
  children: [{ className: 'Rect', attrs: { fill: '#eee' } }, label],
}

it('what is typed is kept to the letter, and nothing at all leaves', () => {
  const text = createTextElement({ x: 5 })
  const id = String(text.attrs.id)
  const canvas = withElements({ size, drawing: {} }, [link, text])
  const read = ({ drawing }: typeof canvas) => (typeof drawing === 'string' ? [] : elementsOf(drawing))
  // Trimming serves just to see whether any letters are left; the spaces around them are stored.
  // The text is at index 1, after the link.
  expect(read(changeText(canvas, id, ' a b '))[1].attrs).toEqual({ ...text.attrs, text: ' a b ' })
  expect(read(changeText(canvas, id, ' \n '))).toEqual([link])
  // An unknown id gives back the very same object, not an equal copy.
  expect(changeText(canvas, 'gone', 'a')).toBe(canvas)
})

it('a text in place of a link keeps its look and place, not its size', () => {
  // Place and rotation come from the group, the letters' look from its label. Width and height are
  // picked from neither, so the new text is as wide as its words.
  const { attrs } = createTextInstead(link)
  expect(attrs).toMatchObject({ name: 'text', x: 7, y: 9, rotation: 30, fontSize: 24, fill: '#d62828' })
  expect(attrs).not.toHaveProperty('width')
  expect(attrs.id).not.toBe('link')
})

it('letters change where they stand', () => {
  // In a group the change goes to its label, and the ground beside it stays. A text by itself, as
  // below, is changed directly.
  const changed = changeLetters(link, { fontSize: 80 })
  expect(changed).toEqual({
    ...link,
    children: [link.children[0], { ...label, attrs: { ...label.attrs, fontSize: 80 } }],
  })
  expect(changeLetters(label, { align: 'right' }).attrs.align).toBe('right')
})
