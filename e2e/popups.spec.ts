/*
 * Checks that the popup stack, the browser history, the address and the screen stay in step. A
 * seeded walk opens and leaves popups at random, and the other tests take single cases:
 * overlapping closings, late history steps, kept scroll positions and a feed behind a label. They
 * mostly act through window.popupStack and then let expectAgreement poll until everything has
 * settled. start has to run first, as it prepares the page and gives the address to compare with.
 */
import { expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { skipOnboarding } from './skipOnboarding'
import { swipe } from './swipe'

/**
 * Popups that the random walk opens. It leaves each of them too, so it makes twice as many moves.
 */
const STEPS = 20
/** Two taps in less time are a double tap, which is meant for one screen: the second closes nothing. */
const DOUBLE_TAP_MS = 500

const TOPIC = '7001'

/** Popups of every kind, with the ways out that each of them offers. */
const POPUPS = [
  {
    id: 5,
    name: 'sign-in sheet',
    waysOut: ['back', 'mask', 'swipeDown', 'button'],
    button: say('Common_Close_Action'),
  },
  { id: 12, name: 'settings drawer', waysOut: ['back', 'maskBeside', 'swipeAside'] },
  { id: 45, name: 'spinner', waysOut: ['back', 'mask'] },
  {
    id: 74,
    name: 'photo guide',
    waysOut: ['back', 'mask', 'button'],
    button: say('UploadGuide_FirstUpload_Button'),
  },
  {
    id: 0,
    params: { topicId: TOPIC },
    name: 'page with an address',
    waysOut: ['back', 'button'],
    button: say('Common_Back_Action'),
  },
] as const

/**
 * The ways out come from the table, whose "as const" keeps them as literals; a new way in the
 * table widens this type by itself.
 */
type WayOut = (typeof POPUPS)[number]['waysOut'][number]

async function leave(page: Page, way: WayOut, button?: string) {
  const { width, height } = page.viewportSize() ?? { width: 0, height: 0 }
  // Going back is no tap, so it needs no pause. The other ways wait until their touch can't pass
  // for the second half of a double tap.
  if (way === 'back') await page.goBack()
  else await page.waitForTimeout(DOUBLE_TAP_MS)
  // This point has to lie above the panel, on the mask.
  if (way === 'mask') await page.touchscreen.tap(width / 2, 60)
  // The drawer leaves the right edge free, so the tap goes there, and the swipe further down
  // pushes from x = 240 to x = 20.
  if (way === 'maskBeside') await page.touchscreen.tap(width - 10, height / 2)
  if (way.startsWith('swipe')) {
    // A finger needs something to take hold of: the panel has to be there.
    const panel = page.locator('[data-popup-panel]').last()
    // A trial press makes the checks for a visible, steady target without touching it, so the box
    // measured next is that of a panel at rest.
    await press(panel, { trial: true })
    const top = (await panel.boundingBox())?.y ?? 0
    if (way === 'swipeDown') await swipe(page, [width / 2, top + 20], [width / 2, height - 5])
    else await swipe(page, [240, height / 2], [20, height / 2])
  }
  if (way === 'button') await press(page.getByRole('dialog').last().getByRole('button', { name: button }))
}

/** Opens any screen, also one that nothing leads to yet. */
const openPopup = (page: Page, id: number, params = {}) =>
  page.evaluate(popup => window.popupStack?.openStack(popup.id as 45, popup.params), { id, params })

/** What the stack holds, and what the browser shows for it. */
const readState = (page: Page) =>
  page.evaluate(() => {
    const stack = window.popupStack?.usePopupStackStore.getState()
    // An entry on its way out stays in the stack with visible unset. Equal lengths therefore mean
    // that no closing is under way.
    const open = stack?.stack.filter(({ visible }) => visible) ?? []
    return {
      isSettled: stack?.pendingSteps === 0 && open.length === stack.stack.length,
      open: open.length,
      depth: history.state?.popupDepth,
      stackUrl: open.at(-1)?.url,
      url: location.pathname,
    }
  })

/** `pagePath` is the address with nothing open. */
async function expectAgreement(page: Page, pagePath: string, open: number, step: string) {
  // Stack and history change a moment after the call, hence the polling. A popup without a url of
  // its own leaves pagePath as the expected address. A wrong address is reported as it is, which
  // makes the failure readable.
  await expect
    .poll(async () => {
      const { isSettled, depth, stackUrl, url, ...state } = await readState(page)
      return { isSettled, open: state.open, depth, address: url === (stackUrl ?? pagePath) ? 'right' : url }
    }, step)
    .toEqual({ isSettled: true, open, depth: open, address: 'right' })
}

/** Starts as a guest who has skipped the onboarding; answers the address of the page. */
async function start(page: Page, path = '/'): Promise<string> {
  await skipOnboarding(page)
  // An init script runs on loads that come after it, so it has to be registered before goto.
  await page.addInitScript(() => localStorage.setItem('openDevToolInProd', 'true'))
  await page.goto(path)
  await expect(page.locator('#globalLoading')).toHaveCount(0)
  // Only the path is kept, as in readState: '/?labelId=2006' gives '/'.
  return new URL(page.url()).pathname
}

test('history, address and screen agree whichever way popups come and go', async ({ page }) => {
  const pagePath = await start(page)

  let seed = 7
  // The fixed seed gives the same walk on each run, so a failure can be repeated. The first call
  // makes 7 * 48271 = 337897, and 337897 % 5 = 2 picks the spinner. Products stay far below 2 **
  // 53, so no digits are lost.
  const random = (below: number) => {
    seed = (seed * 48271) % 2147483647
    return seed % below
  }
  const open: (typeof POPUPS)[number][] = []
  // Runs until all popups have been opened and all are left again. The array is the model that the
  // real stack is compared with after each move.
  for (let opened = 0; opened < STEPS || open.length > 0; ) {
    const popup = POPUPS[random(POPUPS.length)]
    const top = open.at(-1)
    // With nothing open there is nothing to leave, so it opens one; otherwise a coin decides. Once
    // STEPS is reached, it only leaves.
    if (opened < STEPS && (!top || random(2) === 0)) {
      await openPopup(page, popup.id, 'params' in popup ? popup.params : undefined)
      open.push(popup)
      opened++
      // Taps need its container, which a busy machine draws a moment later.
      await expect(page.locator('[data-popup-panel]')).toHaveCount(open.length)
      await expectAgreement(page, pagePath, open.length, `opened the ${popup.name}`)
    } else if (top) {
      const way = top.waysOut[random(top.waysOut.length)]
      await leave(page, way, 'button' in top ? top.button : undefined)
      open.pop()
      await expectAgreement(page, pagePath, open.length, `left the ${top.name} by ${way}`)
    }
  }
})

test('a popup opened while others are still closing has the next Back to itself', async ({ page }) => {
  const pagePath = await start(page)
  // Six popups go up, then two pops and a clear start without being awaited, so the last opening
  // falls among closings that are still under way. Only that one may remain, with a depth of 1.
  await page.evaluate(async () => {
    const { openStack, popStack, clearStack } = window.popupStack as NonNullable<typeof window.popupStack>
    for (const topicId of ['1', '2', '3']) {
      openStack(0, { topicId })
      openStack(45)
    }
    await new Promise(resolve => setTimeout(resolve, 50))
    void popStack()
    void popStack()
    clearStack()
    openStack(0, { topicId: 'new' })
  })
  await expectAgreement(page, pagePath, 1, 'opened right after the others')
  await page.goBack()
  await expectAgreement(page, pagePath, 0, 'went back')
})

test('a step back that a slow phone makes late is made once, and stays on the page', async ({ page }) => {
  // Puts another page before the app in the history, so a step too many would end there and show
  // in the address.
  await page.goto('/offline.html')
  const pagePath = await start(page)
  await page.evaluate(() => {
    const lateMs = 1300
    // Both ways of moving through the history are delayed. The originals are bound because they
    // fail when called without their object.
    const go = history.go.bind(history)
    const traverseTo = navigation.traverseTo.bind(navigation)
    history.go = steps => void setTimeout(go, lateMs, steps)
    navigation.traverseTo = key => {
      setTimeout(traverseTo, lateMs, key)
      return {}
    }
    window.popupStack?.openStack(45)
  })
  await expectAgreement(page, pagePath, 1, 'opened a popup')
  await page.evaluate(() => void window.popupStack?.popStack())
  // Polling alone could pass before a second step arrives. Two steps in a row would take 2 * 1300
  // = 2600 ms, which this wait outlasts.
  await page.waitForTimeout(3000)
  await expectAgreement(page, pagePath, 0, 'closed it')
})

test('a covered screen comes back where it was left', async ({ page }) => {
  const pagePath = await start(page)
  // A low screen leaves enough content below it to scroll by 80.
  await page.setViewportSize({ width: 390, height: 300 })
  const posts = page.getByRole('tabpanel', { name: say('TopicDetail_Hot_Tab') })

  await openPopup(page, 0, { topicId: TOPIC })
  await posts.getByRole('link').first().waitFor()
  await posts.evaluate(element => element.parentElement?.parentElement?.scrollTo(0, 80))
  await openPopup(page, 8)
  // Going back only proves something once the covered page has really been frozen.
  await expect
    .poll(() => page.evaluate(() => window.popupStack?.usePopupStackStore.getState().stack[0].freeze))
    .toBe(true)
  await page.goBack()
  await expectAgreement(page, pagePath, 1, 'uncovered the page')
  expect(await posts.evaluate(element => element.parentElement?.parentElement?.scrollTop)).toBe(80)
})

test('a tab far below the screen is not drawn, and is found again where it was left', async ({ page }) => {
  const pagePath = await start(page)
  const openTab = (key: Parameters<typeof say>[0]) =>
    press(page.getByRole('button', { name: say(key), exact: true }))
  const cards = page.locator('[data-label-id] [data-idx]')
  // Tells which card lies at a quarter of the width and half the height, and where its top is.
  // Comparing both values later demands the same card at the same pixel.
  const readMiddle = () =>
    page.evaluate(() => {
      const card = document
        .elementFromPoint(innerWidth / 4, innerHeight / 2)
        ?.closest<HTMLElement>('[data-idx]')
      return { card: card?.dataset.idx, top: card?.getBoundingClientRect().top }
    })

  await openTab('Tab_Discover_Action')
  await cards.nth(5).evaluate(card => card.scrollIntoView({ block: 'center' }))
  const middle = await readMiddle()
  // Makes sure that the list has left its start; otherwise a list drawn anew from the top would
  // pass as well.
  expect(Number(middle.card)).toBeGreaterThan(4)
  await openTab('Vavuze_Home_Tab')
  for (const topicId of ['1', '2', '3']) {
    // The cards must still be there under none, one and two pages; only the third takes them away.
    await expect(cards).not.toHaveCount(0)
    await openPopup(page, 0, { topicId })
  }
  await expect(cards).toHaveCount(0)

  await page.evaluate(() => window.popupStack?.clearStack())
  await expectAgreement(page, pagePath, 0, 'closed all')
  await openTab('Tab_Discover_Action')
  // The tab is drawn anew, so its position may take a moment to return.
  await expect.poll(readMiddle).toEqual(middle)
})

test('an address with a label opens its feed, where Back closes the choice of labels and nothing else', async ({
  page,
}) => {
  await start(page, '/?labelId=2006')
  const label = page.getByRole('button', { name: 'Home & Places', pressed: true })
  await expect(label).toBeVisible()
  await press(page.getByRole('button', { name: say('Tag_SelectCategory_Text') }))
  const choice = page.getByRole('dialog', { name: say('Tag_SelectCategory_Text') })
  await expect(choice).toBeVisible()
  await page.goBack()
  await expect(choice).toBeHidden()
  // The label is still pressed, so Back took one step and didn't leave the feed.
  await expect(label).toBeVisible()
})
