// @vitest-environment happy-dom
// @vitest-environment-options { "url": "https://lunor.example/" }
import { expect, it } from 'vitest'
import { readFrameUrl } from './readFrameUrl'

// The environment's address makes `/faq` count as our own. Rows may leave out `url`, as
// `toMatchObject` checks only what is listed.
it.each([
  ['/faq', { isOwn: true }],
  ['https://elsewhere.example/page', { url: 'https://elsewhere.example/page', isOwn: false }],
  ['//elsewhere.example/page', { isOwn: false }],
])('shows %s', (src, expected) => {
  expect(readFrameUrl(src)).toMatchObject(expected)
})

// Parsing trims the leading space and lowercases the scheme, so the second case is refused too.
it.each(['javascript:alert(1)', ' JavaScript:alert(1)', 'data:text/html,<script>1</script>', 'blob:x'])(
  'refuses %s',
  src => expect(readFrameUrl(src)).toBeUndefined(),
)
