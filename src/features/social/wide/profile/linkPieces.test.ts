import { expect, test } from 'vitest'
import { linkPieces } from './linkPieces'

test.each([
  ['see https://a.example/b now', ['https://a.example/b']],
  ['boats.com and http://b.example', ['https://boats.com/', 'http://b.example/']],
  ['javascript:alert(1)//a.com', []],
  ['data:text/html,x.com', []],
  ['javascript:x//https://a.example', ['https://a.example/']],
  ['only words', []],
])('%s leads to pages of the web only', (text, urls) => {
  const pieces = linkPieces(text)
  expect(pieces.map(piece => piece.text).join('')).toBe(text)
  const links = pieces.flatMap(({ url }) => url ?? [])
  expect(links).toEqual(urls)
})
