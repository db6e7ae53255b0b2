/*
 * Tests conversations with characters: sending, drafts, unread counts, photos, visits without an
 * account and scrolling back through old messages. Small locators name the parts of the page, and
 * tell() and meet() carry out the steps that the tests share. The first test puts itself between
 * the page and its realtime socket, to cut the line or delay what the server says. Several screens
 * can be in the page at once, so the locators pick the first or last match on purpose.
 */
import { expect, type Locator, type Page, test, type WebSocketRoute } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { skipOnboarding } from './skipOnboarding'

// Of the conversation on top: another may still be on its way out.
const field = (page: Page) => page.getByRole('textbox', { name: say('Chatbot_Say_Something') }).last()
const talk = (page: Page) => page.getByRole('log').last()
const chatTab = (page: Page) => page.locator('[data-tab="chat-message"]')
/**
 * The first panel lists the conversations one already has; meet() uses the last one, where new
 * characters are found.
 */
const row = (page: Page, name: string) => page.getByRole('tabpanel').first().getByRole('button', { name })
const unread = (place: Locator) => place.locator('[class*="badge"]')
/** Below the newest answer, as long as nothing else was said. */
const answered = (page: Page) => page.getByRole('button', { name: say('Chatbot_Message_Goon') }).last()

/** The realtime connection, which can be cut, or made to bring nothing for a while. */
async function watchLine(page: Page) {
  const sockets: WebSocketRoute[] = []
  const held: (() => void)[] = []
  let isCut = false
  let isHeld = false
  await page.routeWebSocket(/socket\.io/, socket => {
    // While the line is cut, attempts to connect again are closed at once; without this the page
    // would recover before mend().
    if (isCut) return void socket.close()
    sockets.push(socket)
    // With a handler here, messages from the server no longer pass by themselves, so each one has
    // to be sent on or kept. What the page sends still goes straight through.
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
      // splice(0) empties the queue while handing it over in order, so a second release does not
      // bring the same messages again.
      for (const send of held.splice(0)) send()
    },
  }
}

async function tell(page: Page, text: string) {
  await field(page).fill(text)
  await press(page.getByRole('button', { name: say('Comment_Send') }))
  // An emptied field shows that the words were taken, not that they arrived: this also holds while
  // the line is cut.
  await expect(field(page)).toHaveValue('')
  await expect(talk(page)).toContainText(text)
}

async function meet(page: Page, name: string) {
  await press(page.getByRole('tab', { name: say('Chatbot_Message_More') }))
  await press(page.getByRole('tabpanel').last().getByRole('button', { name }))
  await expect(page.getByRole('heading', { name })).toBeVisible()
}

test('a conversation goes on through a reload, a lost connection and a talk with somebody else', async ({
  page,
}) => {
  // Comes before the first page load, as only sockets opened later are caught.
  const line = await watchLine(page)
  await signIn(page)
  await page.goto('/')
  await press(chatTab(page))
  await meet(page, 'Bartek')
  await tell(page, 'Hello, Bartek!')
  await expect(answered(page)).toBeVisible()
  await field(page).fill('Half a sent')

  await page.reload()
  await expect(talk(page)).toContainText('Hello, Bartek!')
  await expect(field(page)).toHaveValue('Half a sent')

  // What can't be sent waits for a tap, and arrives once.
  await line.cut()
  await tell(page, 'Are you there?')
  const again = talk(page).getByRole('button', { name: say('Chatbot_Message_Try_Again') })
  await expect(again).toBeVisible()
  line.mend()
  // The page may not have its line back yet when the first tap comes, and then the button stays or
  // returns. Each round taps only if it is there and gives the message six seconds.
  await expect(async () => {
    if (await again.isVisible()) await press(again)
    await expect(again).toBeHidden({ timeout: 6000 })
  }).toPass()
  await expect(answered(page)).toBeVisible()
  // Several tries must still leave one message.
  await expect(talk(page).getByText('Are you there?')).toHaveCount(1)

  // The answer comes while one talks to somebody else.
  await press(page.getByRole('button', { name: say('Common_Back_Action') }))
  await press(row(page, 'Bartek'))
  // Held before the message is sent, so that the answer can't come while Bartek's conversation is
  // open. It is let go once Aunt Lupe's is on top, and so has to count as unread.
  line.hold()
  await tell(page, 'One more thing')
  await page.goBack()
  await meet(page, 'Aunt Lupe')
  line.release()
  await page.goBack()
  await expect(unread(chatTab(page))).toHaveText('1')
  await press(page.getByRole('tab', { name: say('Chatbot_Message_New') }))
  await expect(unread(row(page, 'Bartek'))).toHaveText('1')
  await press(row(page, 'Bartek'))
  await expect(answered(page)).toBeVisible()
  await page.goBack()
  await expect(row(page, 'Bartek')).toBeVisible()
  // Opening the conversation has cleared the count on its row and on the tab alike.
  await expect(unread(page.locator('body'))).toHaveCount(0)
})

test('a photo that was asked for is made after the words, and is found among the results', async ({
  page,
}) => {
  await signIn(page)
  await page.goto('/')
  await press(chatTab(page))
  await meet(page, 'Captain Pell')
  await tell(page, 'Show me a library at night')
  await press(page.getByRole('button', { name: say('Chatbot_Image_Message_View') }))
  const photo = talk(page).getByRole('button', { name: say('Chatbot_Image_Message_Desc'), exact: true })
  await press(photo)
  await page.goBack()

  await press(page.getByRole('button', { name: say('Chatbot_Image_Message_Photo') }))
  await press(page.getByRole('dialog').last().getByRole('listitem').first().getByRole('button'))
  // The first photo came from the written request, the second from the picker.
  await expect(photo).toHaveCount(2)

  const results = await page.evaluate(async () => {
    const reply = await fetch('/api/resources/v1/task/task-pend/list')
    const { data } = await reply.json()
    return data.list.map((task: object) => JSON.stringify(task))
  })
  expect(results).toHaveLength(2)
  // The entry at index 1 has to carry the place and time from the sentence "Show me a library at
  // night".
  expect(results[1]).toContain('in library night')
})

test('a visitor meets a character at its own address, and talks to it in the app', async ({
  page,
  baseURL,
}) => {
  await skipOnboarding(page)
  await page.goto(`${String(baseURL).replace('app.localhost', 'localhost')}/characters/Bartek`)
  await expect(page.getByText('You are not a moth')).toBeVisible()
  // The address was opened with a capital B and ends up in small letters.
  await expect(page).toHaveURL(/\/characters\/bartek$/)
  await press(page.getByRole('button', { name: say('Common_Back_Action') }))
  await expect(page.getByRole('button', { name: 'Aunt Lupe' })).toBeVisible()

  await page.goto('/characters/bartek')
  await field(page).fill('Which way?')
  await press(page.getByRole('button', { name: say('Comment_Send') }))
  await expect(page).toHaveURL(/\/chat-message\/\d+$/)
  // The visitor is taken to a conversation with a number of its own, and the words typed before
  // are waiting in its field.
  await expect(field(page)).toHaveValue('Which way?')
})

test('older messages come without moving what is being read', async ({ page }) => {
  const { client, userId } = await signIn(page)
  await page.goto('/')
  await press(chatTab(page))
  await meet(page, 'Aunt Lupe')
  // Gives the conversation a long past on the server; the page only sees it after the reload.
  await client.ask('POST /platform/crowd', { talk: 120, user: userId })
  await page.reload()
  await expect(talk(page).locator('p').nth(19)).toBeVisible()
  const moves = await talk(page).evaluate(async list => {
    const scroller = list.parentElement as HTMLElement
    const { left, top, height } = scroller.getBoundingClientRect()
    const results: number[] = []
    const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))
    // More than 300 px must be left above the visible part, or a step would stop short at the top
    // and look like a jump.
    const hasRoom = () => list.getBoundingClientRect().top < top - 300
    for (let step = 0; step < 30; step++) {
      // A slow line brings the older ones late.
      for (let tries = 0; !hasRoom() && tries < 100; tries++) await wait(100)
      // The message a third of the way down stands for what is being read. Its place is compared
      // before and after the step.
      const read = document.elementFromPoint(left + 60, top + height / 3)?.closest('[role=log] > div')
      const before = read?.getBoundingClientRect().top ?? 0
      scroller.scrollBy(0, -300)
      await wait(120)
      // A message that has left the page has no place to compare, so that step is skipped.
      if (read?.isConnected) results.push(Math.round(read.getBoundingClientRect().top - before))
    }
    return results
  })
  // Most of the 30 steps must have been measured, or the next check would rest on very little.
  expect(moves.length).toBeGreaterThan(20)
  // Scrolling up by 300 moves a message down by exactly 300. Older ones put in above without
  // making up for their height would add it: 80 px more would show as 380.
  expect(new Set(moves)).toEqual(new Set([300]))

  // Who says something from up there sees it.
  await tell(page, 'Where was I?')
  await expect(talk(page).getByText('Where was I?')).toBeInViewport()
})
