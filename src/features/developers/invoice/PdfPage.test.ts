/*
 * Builds a small page with a text and a picture and checks the offsets in the finished file, since
 * readers find objects by them.
 */
import { expect, test } from 'vitest'
import { PdfPage } from './PdfPage'

test('readers find every object where the file says that it begins', async () => {
  const page = new PdfPage()
  page.write('Möwe (and \\ sons)', 15, 10, 12)
  page.place({ bytes: Uint8Array.of(255, 216, 255, 217), width: 1, height: 1 }, 15, 20, 10, 10)
  const bytes = new Uint8Array(await page.toBlob().arrayBuffer())
  // One character for each byte, so an index into the string equals an offset in the file.
  const text = Array.from(bytes, byte => String.fromCharCode(byte)).join('')

  expect(text).toContain('(Möwe \\(and \\\\ sons\\)) Tj')
  const places = [...text.matchAll(/^(\d{10}) 00000 n $/gm)].map(([, place]) => Number(place))
  // Five fixed objects and one picture make six.
  expect(places.map(place => text.slice(place, place + 7))).toEqual(
    [1, 2, 3, 4, 5, 6].map(id => `${id} 0 obj`),
  )
  expect(text.slice(Number(/startxref\n(\d+)/.exec(text)?.[1])).startsWith('xref')).toBe(true)
})
