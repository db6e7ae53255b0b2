// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { fillField, readField } from './commentFieldContent'

/**
 * A detached element whose content the HTML parser made, so '&lt;' in a row stands in the field as
 * a plain '<'.
 */
const field = (html: string) => Object.assign(document.createElement('div'), { innerHTML: html })

test.each([
  ['words and a sticker', 'Mine <img alt="[proud-A]"> &lt;b&gt;', 'Mine [proud-A] &lt;b&gt;'],
  ['a typed code', '[proud-A]', '&#91;proud-A&#93;'],
  [
    'foreign pictures and markup',
    '<b>bold</b><img src="x" alt="&lt;script&gt;"><a href="x">link</a>',
    'boldlink',
  ],
  ['lines, as different browsers write them', 'one<br>two<div>three</div>', 'one\ntwo\nthree'],
])('%s in a field', (_, html, content) => {
  expect(readField(field(html))).toBe(content)
})

// The raw `<b>` comes back escaped: it was put in as text and is stored as text.
test('a draft comes back as it was, and never as markup', () => {
  const content = '&lt;img src=x onerror=alert(1)&gt; [love-A] <b>raw</b>'
  const box = field('')
  fillField(box, content)
  // The one element is the sticker's image. A second would mean that something in the draft was
  // taken for markup.
  expect(box.querySelectorAll('*')).toHaveLength(1)
  expect(readField(box)).toBe('&lt;img src=x onerror=alert(1)&gt; [love-A] &lt;b&gt;raw&lt;/b&gt;')
})
