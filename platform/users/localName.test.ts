/*
 * Reads the platform as people of different languages would, choosing the language with the
 * `X-Language` header alone and without signing in. It compares names given by the platform, which
 * must change with the language, with names written by people, which must not, and also checks a
 * translated refusal and the blog pages.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { AppCollection, Label, VavuzeBlock } from '#/foundation/api/records/apps'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import type { ListPage } from '#/foundation/api/records/common'
import type { ProductList } from '#/foundation/api/records/plans'
import type { Topic } from '#/foundation/api/records/posts'
import { type StartedPlatform, startPlatform } from '../startPlatform'

let started: StartedPlatform
beforeAll(async () => {
  started = await startPlatform()
})
afterAll(() => started.close())

/**
 * Unwraps the `data` field of the answer; the message beside it is read directly in the password
 * test.
 */
const load = async <Data>(path: string, language: string): Promise<Data> => {
  const response = await fetch(started.url + path, { headers: { 'X-Language': language } })
  return (await response.json()).data
}

test('what the platform names is told in the reader’s language, what people wrote as they wrote it', async () => {
  const read = async (language: string) => {
    const [home, labels, topics, collections, characters, plans] = await Promise.all([
      load<{ topicLists: VavuzeBlock[] }>('/api/resources/v2/vavuze?productId=1&pageId=1', language),
      load<{ list: Label[] }>('/api/community/v2/publications/labels?type=2', language),
      load<ListPage<Topic>>('/api/resources/v1/subject/list', language),
      load<ListPage<AppCollection>>('/api/resources/v1/topics/pubs?top=true', language),
      load<ListPage<ChatbotCharacter>>('/api/ai-hub-server/chatbot?type=0', language),
      load<ProductList>('/api/resources/v2/product?appOrigin=40000', language),
    ])
    const [row] = home.topicLists
    const names = [row.name, labels.list[0].name, topics.list[0].description, collections.list[0].name]
    // The six names come from six different answers, so each of these places has to translate on
    // its own.
    return {
      names: [...names, characters.list[0].introduction, plans.products[1].memberResp?.benefits[0].name],
      apps: row.pubRespList.map(({ name }) => name),
    }
  }
  // No name is kept for a locale such as `xx`, so it reads like English, the text the names are
  // looked up by.
  const [german, english, unknown] = [await read('de-DE'), await read('en-US'), await read('xx')]
  // A name without a German entry falls back to its English text and would turn up in both lists.
  // So would a missing plan benefit, being undefined in both.
  expect(german.names.filter(name => english.names.includes(name))).toEqual([])
  expect(german.names[1]).toBe('Porträts')
  // App names are people's own words and stay the same in every language.
  expect(german.apps).toEqual(english.apps)
  expect(unknown).toEqual(english)
})

// The refusal's `msg` is translated too, although nobody is signed in and only the header tells
// the language.
test('a wrong password is said in the reader’s language', async () => {
  const response = await fetch(`${started.url}/api/user/v1/accounts/email/login`, {
    method: 'POST',
    headers: { 'X-Language': 'de-DE', 'Content-Type': 'application/json' },
    body: JSON.stringify({ email: 'free@example.com', password: 'wrong-one' }),
  })
  expect((await response.json()).msg).toBe('E-Mail oder Passwort stimmt nicht')
})

test('the blog lists its articles, and each has its page', async () => {
  type Articles = { articleByCategoryList: { urlName: string; title: string }[] }
  const { articleByCategoryList } = await load<Articles>('/cmsapi/AM/article/listByCategory', 'en-US')
  // Takes the first article, so the list must not be empty.
  const [{ urlName, title }] = articleByCategoryList
  const page = await fetch(`${started.url}/blog/${urlName}.html`)
  expect(await page.text()).toContain(`<title>${title}</title>`)
})
