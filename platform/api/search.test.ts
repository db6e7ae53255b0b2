/*
 * Runs searches through a real client against one platform that is started once and shared by all
 * tests here. The searches leave traces: those that find something are counted as terms, and the
 * last test reads these counts. A new test that repeats a term often enough could therefore push
 * "noodle" from the first place.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { SearchReply } from '#/foundation/api/records/posts'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'
import { NAMES } from '../users/localName'

let started: StartedPlatform
let client: TestClient
beforeAll(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
  await client.signIn('free@example.com')
})
afterAll(() => started.close())

/**
 * With tabType 2 and no page value, each call counts as a first search and is remembered if it
 * finds anything.
 */
const search = async (query: string, sortType = 0) =>
  (await client.ask<SearchReply>('POST /api/community/v2/search', { query, tabType: 2, sortType })).data
const nameApps = async (query: string) => (await search(query)).appInfo.list.map(({ name }) => name)

// Covers swapped letters, capitals and plurals, whole phrases, missing accents and other scripts.
// The last row expects no app at all: the first element of an empty list is undefined.
test.each([
  ['Snow Globe', 'Snow Globe for Two'],
  ['snwo glboe', 'Snow Globe for Two'],
  ['GLOBES', 'Snow Globe for Two'],
  ['a hat for my grandmother', 'A Hat for Every Mood'],
  ['Loteria', 'Lotería Card of You'],
  ['Inês Maré', 'Harbour in Blue'],
  ['ines mare', 'Harbour in Blue'],
  ['猫の王様', 'By Royal Appointment'],
  ['Katze', 'Starring the Cat'],
  ['小さな神', 'Spirit of Your Street'],
  ['หิวทันที', 'Market Stall at Dusk'],
  ['بدله جدي', "Grandfather's Suit"],
  ['วาดอาหาร', undefined],
])('"%s" finds the app "%s" first', async (query, name) => {
  expect((await nameApps(query))[0]).toBe(name)
})

test('posts and people are found in the letters in which they were written', async () => {
  const post = await search('石狮子')
  expect(post.postInfo.list[0].user.userName).toBe('Wen Riverstone')
  // Lower and upper case Cyrillic must find equally many posts.
  expect((await search('лесу')).postInfo.page.total).toBe((await search('ЛЕСУ')).postInfo.page.total)
  expect((await search('kofi drawbrige')).userInfo.list[0].name).toBe('Kofi Drawbridge')
})

test.each(['qwxz zzkv', '%?', '🎈'])('"%s" finds nothing, but something is recommended', async query => {
  const { appInfo, postInfo, userInfo, appRecommendInfo } = await search(query)
  expect([appInfo, postInfo, userInfo].map(({ page }) => page.total)).toEqual([0, 0, 0])
  // Without a find there is no kinship to sort by, so the ten are the apps with the most
  // favourites.
  expect(appRecommendInfo.list).toHaveLength(10)
})

test('whatever is suggested finds something, in any language', async () => {
  const { hot, guess } = started.platform.catalogue.labels.searches
  // Each term in another language.
  const terms = [...hot, ...guess].flatMap((term, index) => {
    // Moves on by one language per term and starts again at the end: with five names, the term at
    // index 7 takes the one at index 2.
    const names = Object.values(NAMES[term])
    return [term, names[index % names.length]]
  })
  // Failing terms are collected, so that one failure names them all.
  const dead: string[] = []
  for (const term of terms) {
    const { appInfo, postInfo } = await search(term)
    if (!appInfo.list.length && !postInfo.list.length) dead.push(term)
  }
  expect(dead).toEqual([])
})

test('what is searched for often becomes hot', async () => {
  // Three times is just enough for a term to become hot, and it is kept in lower case.
  for (let times = 0; times < 3; times++) await search('Noodle')
  type Terms = { result: string[]; total?: number }
  const hot = await client.ask<Terms>('GET /api/community/v1/search/hotQueryList')
  expect(hot.data.result[0]).toBe('noodle')
  expect(hot.data.result).toHaveLength(15)
  const guess = await client.ask<Terms>('GET /api/community/v1/search/guessQueryList')
  // The total counts the ideas before the list is cut to 8.
  expect([guess.data.result.length, (guess.data.total ?? 0) > 8]).toEqual([8, true])
})
