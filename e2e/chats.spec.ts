import { expect, type Locator, type Page, test, type WebSocketRoute } from '@playwright/test'
import { say } from './say'
import { signIn } from './signIn'
import { skipOnboarding } from './skipOnboarding'

const SLOW = { timeout: 30_000 }

const field = (page: Page) => page.getByRole('textbox', { name: say('Chatbot_Say_Something') })
const talk = (page: Page) => page.getByRole('log')
const chatTab = (page: Page) => page.locator('[data-tab="chat-message"]')
const row = (page: Page, name: string) => page.getByRole('tabpanel').first().getByRole('button', { name })
const unread = (place: Locator) => place.locator('[class*="badge"]')
/** Below the newest answer, as long as nothing else was said. */
const answered = (page: Page) => page.getByRole('button', { name: say('Chatbot_Message_Goon') })

/** The realtime connection, which can be cut, or made to bring nothing for a while. */
async function watchLine(page: Page) {
  const sockets: WebSocketRoute[] = []
  const held: (() => void)[] = []
  let isCut = false
  let isHeld = false
  await page.routeWebSocket(/socket\.io/, socket => {
    if (isCut) return void socket.close()
    sockets.push(socket)
    socket.connectToServer().onMessage(message => {
      if (isHeld) held.push(() => socket.send(message))
      else socket.send(message)
    })
  })
  return {
    cut: () => {
      isCut = true
      return Promise.all(sockets.map(socket => socket.close()))
    },
    mend: () => {
      isCut = false
    },
    hold: () => {
      isHeld = true
    },
    release: () => {
      isHeld = false
      for (const send of held.splice(0)) send()
    },
  }
}

async function tell(page: Page, text: string) {
  await field(page).fill(text)
  await page.getByRole('button', { name: say('Comment_Send') }).tap()
  await expect(field(page)).toHaveValue('')
  await expect(talk(page)).toContainText(text)
}

async function meet(page: Page, name: string) {
  await page.getByRole('tab', { name: say('Chatbot_Message_More') }).tap()
  await page.getByRole('tabpanel').last().getByRole('button', { name }).tap(SLOW)
  await expect(page.getByRole('heading', { name })).toBeVisible(SLOW)
}

test('a conversation goes on through a reload, a lost connection and a talk with somebody else', async ({
  page,
}) => {
  test.slow()
  const line = await watchLine(page)
  await signIn(page, 'mega@example.com')
  await chatTab(page).tap()
  await meet(page, 'Bartek')
  await tell(page, 'Hello, Bartek!')
  await expect(answered(page)).toBeVisible(SLOW)
  await field(page).fill('Half a sent')

  await page.reload()
  await expect(talk(page)).toContainText('Hello, Bartek!', SLOW)
  await expect(field(page)).toHaveValue('Half a sent')

  // What can't be sent waits for a tap, and arrives once.
  await line.cut()
  await tell(page, 'Are you there?')
  const again = talk(page).getByRole('button', { name: say('Chatbot_Message_Try_Again') })
  await expect(again).toBeVisible(SLOW)
  line.mend()
  await expect(async () => {
    if (await again.isVisible()) await again.tap()
    await expect(again).toBeHidden({ timeout: 6000 })
  }).toPass(SLOW)
  await expect(answered(page)).toBeVisible(SLOW)
  await expect(talk(page).getByText('Are you there?')).toHaveCount(1)

  // The answer comes while one talks to somebody else.
  await page.getByRole('button', { name: say('Common_Back_Action') }).tap()
  await row(page, 'Bartek').tap(SLOW)
  line.hold()
  await tell(page, 'One more thing')
  await page.goBack()
  await meet(page, 'Aunt Lupe')
  line.release()
  await page.goBack()
  await expect(unread(chatTab(page))).toHaveText('1', SLOW)
  await page.getByRole('tab', { name: say('Chatbot_Message_New') }).tap()
  await expect(unread(row(page, 'Bartek'))).toHaveText('1')
  await row(page, 'Bartek').tap()
  await expect(answered(page)).toBeVisible(SLOW)
  await page.goBack()
  await expect(row(page, 'Bartek')).toBeVisible()
  await expect(unread(page.locator('body'))).toHaveCount(0)
})

test('a photo that was asked for is made after the words, and is found among the results', async ({
  page,
}) => {
  test.slow()
  await signIn(page, 'mega@example.com')
  await chatTab(page).tap()
  await meet(page, 'Captain Pell')
  await tell(page, 'Show me a library at night')
  await page.getByRole('button', { name: say('Chatbot_Image_Message_View') }).tap(SLOW)
  const photo = talk(page).getByRole('button', { name: say('Chatbot_Image_Message_Desc'), exact: true })
  await photo.tap(SLOW)
  await page.goBack()

  await page.getByRole('button', { name: say('Chatbot_Image_Message_Photo') }).tap()
  await page.getByRole('dialog').last().getByRole('listitem').first().getByRole('button').tap(SLOW)
  await expect(photo).toHaveCount(2, SLOW)

  const results = await page.evaluate(async () => {
    const reply = await fetch('/api/resources/v1/task/task-pend/list')
    const { data } = await reply.json()
    return data.list.map((task: object) => JSON.stringify(task))
  })
  expect(results).toHaveLength(2)
  expect(results[1]).toContain('in library night')
})

test('a visitor meets a character at its own address, and talks to it in the app', async ({
  page,
  baseURL,
}) => {
  await skipOnboarding(page)
  await page.goto(`${String(baseURL).replace('app.localhost', 'localhost')}/characters/Bartek`)
  await expect(page.getByText('You are not a moth')).toBeVisible(SLOW)
  await expect(page).toHaveURL(/\/characters\/bartek$/)
  await page.getByRole('button', { name: say('Common_Back_Action') }).tap()
  await expect(page.getByRole('button', { name: 'Aunt Lupe' })).toBeVisible(SLOW)

  await page.goto('/characters/bartek')
  await field(page).fill('Which way?')
  await page.getByRole('button', { name: say('Comment_Send') }).tap()
  await expect(page).toHaveURL(/\/chat-message\/\d+$/)
  // The page below has a field of the same name until it is put away.
  await expect(field(page).last()).toHaveValue('Which way?')
})

test('older messages come without moving what is being read', async ({ page }) => {
  await signIn(page, 'basic@example.com')
  await chatTab(page).tap()
  await meet(page, 'Aunt Lupe')
  await page.evaluate(() => {
    const body = JSON.stringify({ talk: 120, user: 'basic@example.com' })
    return fetch('/platform/crowd', { method: 'POST', headers: { 'content-type': 'application/json' }, body })
  })
  await page.reload()
  await expect(talk(page).locator('p').nth(19)).toBeVisible(SLOW)
  const moves = await talk(page).evaluate(async list => {
    const scroller = list.parentElement as HTMLElement
    const { left, top, height } = scroller.getBoundingClientRect()
    const results: number[] = []
    for (let step = 0; step < 30; step++) {
      const read = document.elementFromPoint(left + 60, top + height / 3)?.closest('[role=log] > div')
      const before = read?.getBoundingClientRect().top ?? 0
      scroller.scrollBy(0, -300)
      await new Promise(resolve => setTimeout(resolve, 120))
      if (read?.isConnected) results.push(Math.round(read.getBoundingClientRect().top - before))
    }
    return results
  })
  expect(moves.length).toBeGreaterThan(20)
  expect(new Set(moves)).toEqual(new Set([300]))

  // Who says something from up there sees it.
  await tell(page, 'Where was I?')
  await expect(talk(page).getByText('Where was I?')).toBeInViewport()
})
