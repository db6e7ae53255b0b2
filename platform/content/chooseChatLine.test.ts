/*
 * Asks chooseChatLine for answers from the catalogue that readCatalogue gives. As a line is drawn
 * at random among those that fit, kindOf traces an answer back to the kind and language of a line
 * that could have produced it. The story test can expect exact texts, because parts are told in
 * order.
 */
import { expect, test } from 'vitest'
import { readCatalogue } from '../keeping/Catalogue'
import { chooseChatLine } from './chooseChatLine'

const catalogue = readCatalogue(Date.now())
const { lines } = catalogue.chatbots

const ask = (question: string, said: string[] = [], userName?: string) =>
  chooseChatLine(catalogue, { chatbotId: '9001', question, said, userName })

const LANGUAGES = ['en', 'es', 'ja', 'ar'] as const
const isFilled = (line: string, answer: string) => {
  // For a line without {word}, tail is empty and endsWith('') holds, so only the beginning is
  // compared.
  const [head, tail = ''] = line.split('{word}')
  return answer.startsWith(head) && answer.endsWith(tail)
}
const kindOf = (answer: string) =>
  lines.flatMap(line =>
    LANGUAGES.filter(name => isFilled(line[name], answer)).map(name => `${line.kind} ${name}`),
  )[0]

test.each([
  ['Hello!', 'greeting en'],
  ['Buenas tardes, capitana', 'greeting es'],
  ['ADIÓS', 'goodbye es'],
  ['写真を見せて', 'picture ja'],
  ['أَهْلًا', 'greeting ar'],
  ['Do you like swans?', 'theme en'],
  ['Why is seven?', 'unknown en'],
  ['Estoy cansadísima', 'sad es'],
  ['Wie geht es dir?', 'unknown en'],
  ['Tell me a story', 'story en'],
])('"%s" is understood as %s', (question, kind) => {
  expect(kindOf(ask(question))).toBe(kind)
})

test('a story goes on part by part', () => {
  // Latest first, as chooseChatLine finds the part told last by said[0]. That is why answers are
  // unshifted here and reversed before they are compared.
  const told: string[] = []
  for (const question of ['a story, please', 'go on', 'and then?', 'continue', 'go on'])
    told.unshift(ask(question, told))
  const parts = lines.filter(({ chatbot, part }) => chatbot === '9001' && part).map(({ en }) => en)
  expect(told.toReversed()).toEqual(parts)
})

test('names and words are put in or left out, and nothing is said twice in a row', () => {
  const said: string[] = []
  for (let turn = 0; turn < 30; turn++) {
    const answer = ask(turn % 2 ? 'bye' : 'I feel sad', said)
    expect(answer).not.toMatch(/[{}]|^$/)
    expect(answer).not.toBe(said[0])
    said.unshift(answer)
  }
  // Forty draws make it very likely that a line with {name} comes up. In a plain replacement
  // string "$&" would stand for the matched text, so this name shows that it is put in literally.
  const named = Array.from({ length: 40 }, () => ask('hello', [], 'Robin $& Teapot'))
  expect(named.some(answer => answer.includes('Robin $& Teapot'))).toBe(true)
})
