import { expect, test } from 'vitest'
import { contentToText, lengthOfContent, splitContent, textToContent } from './commentContent'

test.each([
  'Then wave next time!',
  'a < b && b > c, "so" <img src=x onerror=alert(1)>',
  'typed [love-A] is no sticker, nor is &#91;love-A&#93; or &lt;b&gt;',
  'two\nlines\n',
])('what is typed is shown as it was typed: %j', text => {
  const content = textToContent(text)
  expect(content).not.toMatch(/[<>[\]]/)
  expect(splitContent(content)).toEqual([{ text }])
  expect(lengthOfContent(content)).toBe(text.trim().length)
})

test('stickers stand between the words, and markup of other clients stays text', () => {
  const content = 'Mine [proud-A]&amp; yours [nobody-A] <b>'
  expect(splitContent(content)).toEqual([
    { text: 'Mine ' },
    { text: '[proud-A]', stickerUrl: expect.any(String) },
    { text: '& yours ' },
    { text: '[nobody-A]' },
    { text: ' <b>' },
  ])
  expect(contentToText(content)).toBe('Mine [proud-A]& yours [nobody-A] <b>')
  expect(contentToText()).toBe('')
})
