/*
 * Covers the pure functions behind a chat: splitting a reply into segments, merging a freshly read
 * page with known messages, and choosing the preview text. The merge cases are written in a
 * shorthand that talk expands into full messages, and only the resulting ids are compared, so they
 * check order and identity but no other field.
 */
import { expect, test } from 'vitest'
import type { ChatMessage } from './ChatMessage'
import { mergeNewest } from './mergeNewest'
import { parseChatContent } from './parseChatContent'
import { previewOf } from './previewOf'

test.each([
  ['<ACTION>waves</ACTION> hm <content>Hello\nthere</content>', ['action waves', 'content Hello\nthere']],
  ['  Just words ', ['content Just words']],
  ['<CONTENT>  </CONTENT>', []],
  ['<CONTENT>cut off', ['content <CONTENT>cut off']],
  [undefined, []],
])('%j is read as %j', (content, segments) => {
  expect(parseChatContent(content).map(({ type, text }) => `${type} ${text}`)).toEqual(segments)
})

/** Such as "u1 hello": who says it, under which id, and what. A plus stands for what the server has not acknowledged. */
const talk = (...lines: string[]): ChatMessage[] =>
  lines.map(line => {
    // "u+ hi" splits into who "u", id "+" and content "hi", and the id then becomes "temp_". A
    // line that doesn't match leaves id undefined, so the replace below throws.
    const [, who, id, content] = /^(.)(\S+) (.*)$/.exec(line) ?? []
    return {
      id: id.replace('+', 'temp_'),
      content,
      role: who === 'u' ? 'user' : 'model',
      contentType: 'text',
      conversationId: '1',
      state: 'SUCCESS',
      readState: 0,
      createTime: 0,
    }
  })

// In the third case m2 is known and stands first in the page, so the place for anything newer is
// 0. The "hi" of u1 lies behind that place and is not taken for the unsent one, which is put in
// front.
test.each([
  { what: 'missed ones come first', page: ['m3 c', 'm2 b'], known: ['m2 b', 'm1 a'], ids: '3 2 1' },
  { what: 'a lost one is found', page: ['m3 b', 'u2 hi', 'm1 a'], known: ['u+ hi', 'm1 a'], ids: '3 2 1' },
  { what: 'an older twin is another', page: ['m2 a', 'u1 hi'], known: ['u+ hi', 'm2 a'], ids: 'temp_ 2 1' },
  {
    what: 'an unsent one keeps its place',
    page: ['m3 c', 'm2 b'],
    known: ['m3 c', 'u+ hi', 'm2 b'],
    ids: '3 temp_ 2',
  },
  { what: 'nothing is kept beyond a gap', page: ['m9 i', 'm8 h'], known: ['m2 b', 'm1 a'], ids: '9 8' },
])('when a conversation is read anew, $what', ({ page, known, ids }) => {
  const merged = mergeNewest(talk(...page), talk(...known))
  expect(merged.map(({ id }) => id).join(' ')).toBe(ids)
})

test('the list shows the last words, but not the wish to hear more', () => {
  const messages = talk('ugo go on', 'm1 <ACTION>nods</ACTION><CONTENT>So it was.</CONTENT>')
  expect(previewOf(messages)).toEqual({ isPhoto: false, text: 'So it was.' })
  expect(
    previewOf([{ ...messages[0], content: 'in fog', role: 'system', contentType: 'thumbnail' }]),
  ).toEqual({
    isPhoto: true,
    text: '',
  })
})
