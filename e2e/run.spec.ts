import { expect, type Page, test, type WebSocketRoute } from '@playwright/test'
import { press } from './press'
import { say } from './say'
import { signIn } from './signIn'
import { skipOnboarding } from './skipOnboarding'

/** The client asks the server itself when nothing has come for a while. */
const SILENCE = { timeout: 50_000 }
/** How a message of the realtime connection begins that is no answer. */
const EVENT = '42'

const credits = (page: Page, count: number) =>
  page.getByRole('button', { name: `${say('CreditPlan_Totalcredit_Text')}: ${count}` })
const lookAround = (page: Page) => page.getByRole('button', { name: say('Generate_Result_Minimize_Button') })
const save = (page: Page) => page.getByRole('button', { name: say('Business_Download_Action') })
const results = (page: Page) => page.getByRole('button', { name: say('Tasks_RecentPage_Title') }).last()
const create = (page: Page) =>
  page
    .getByRole('dialog')
    .last()
    .getByRole('button', { name: say('Creator_Create_Action') })

/** Its first sentence is a headline, without a full stop. */
const refusal = (page: Page) =>
  page.getByRole('heading', { name: say('ResultPage_NSFW_Placeholder').split('.')[0] })

/** A new guest of the app on the home page. */
async function start(page: Page) {
  await skipOnboarding(page)
  await page.goto('/')
  await expect(credits(page, 10)).toBeVisible()
}

async function runBoatApp(page: Page, words?: string) {
  await press(page.getByText('Harbour in Blue').first())
  if (words) await page.getByRole('textbox', { name: 'What lies in the harbour?' }).fill(words)
  await press(create(page))
  // On a busy machine the picture, or the word that there will be none, may be there first.
  await expect(lookAround(page).or(save(page)).or(refusal(page)).first()).toBeVisible()
}

/** Keeps back what the server tells by itself, until it is let go: a picture may be done before a busy machine taps. */
async function holdNews(page: Page): Promise<() => void> {
  const held: (() => void)[] = []
  let isHeld = true
  await page.routeWebSocket(/socket\.io/, connection => {
    connection.connectToServer().onMessage(message => {
      const pass = () => connection.send(message)
      if (isHeld && String(message).startsWith(EVENT)) held.push(pass)
      else pass()
    })
  })
  return () => {
    isHeld = false
    for (const pass of held) pass()
  }
}

test('two taps make a picture; it is there after a reload in the middle, and after another', async ({
  page,
}) => {
  await start(page)
  await runBoatApp(page)
  await page.reload()
  await press(results(page))
  await expect(save(page)).toBeVisible()

  await page.reload()
  await press(results(page))
  await expect(page.getByRole('img', { name: 'Harbour in Blue' }).last()).toHaveJSProperty('complete', true)
  await page.goto('/')
  await expect(credits(page, 9)).toBeVisible()
})

test('two pictures are made at once while the user looks around', async ({ page }) => {
  const letNewsIn = await holdNews(page)
  // Without a plan the next one waits until this one is done.
  await signIn(page, { like: 'plus' })
  await page.goto('/')
  await runBoatApp(page, 'a red boat')
  await press(lookAround(page))
  await page.goBack()
  await runBoatApp(page, 'two sleepy tugboats')
  await press(lookAround(page))
  letNewsIn()
  await expect(results(page).locator('img')).toBeVisible()
  await press(results(page))
  for (const words of ['a red boat', 'two sleepy tugboats'])
    await expect(page.getByRole('main').getByText(words).last()).toBeAttached()
})

test('unsafe words cost nothing and can be changed; without credits nothing starts', async ({ page }) => {
  await start(page)
  await runBoatApp(page, 'a forbidden boat')
  await expect(refusal(page)).toBeVisible()
  await press(page.getByRole('button', { name: say('ResultPage_Recreate_Button') }))
  // The page below has the same field.
  const sheet = page
    .getByRole('dialog')
    .filter({ has: page.getByRole('button', { name: say('Business_ComfrimPublishSeeDetails_Link') }) })
  await sheet.getByRole('textbox', { name: 'What lies in the harbour?' }).fill('a paper boat')
  await press(create(page))
  await expect(save(page)).toBeVisible()
  // Who can't see it hears it.
  await expect(
    page.getByRole('status').filter({ hasText: say('Generate_Result_Finish_Notify') }),
  ).toBeAttached()

  await page.goto('/hous9')
  // It says so before anything is filled in, and offers what works.
  const missing = say('AppDetail_Credits_Notice').replace('{cost}', '40').replace('{balance}', '9')
  await expect(page.getByText(missing)).toBeVisible()
  await expect(page.getByRole('button', { name: 'One Good Corner' })).toBeVisible()
  await press(page.getByRole('button', { name: say('Creator_Create_Action') }))
  await expect(page.getByRole('button', { name: say('CreditsPlan_Subscribe_Action') })).toBeVisible()
  await expect(lookAround(page)).toBeHidden()
  await page.goto('/')
  await expect(credits(page, 9)).toBeVisible()
})

test('word art is made in the chosen font, and made again in it', async ({ page }) => {
  await start(page)
  const font = (name: string) => page.getByRole('button', { name, exact: true })
  await page.goto('/bus43')
  await press(font('Staatliches'))
  await press(font('Lobster'))
  await expect(font('Staatliches')).toHaveCount(0)
  const run = page.waitForRequest('**/images/generate')
  await press(page.getByRole('button', { name: say('Creator_Create_Action') }))
  expect((await run).postDataJSON().artisticWord.family).toBe('Lobster')

  await expect(save(page)).toBeVisible()
  await page.reload()
  await press(results(page))
  await press(page.getByRole('button', { name: say('ResultPage_Recreate_short_Button') }))
  // The page below keeps what was chosen, too.
  const sheet = page.getByRole('dialog').last()
  await expect(sheet.getByRole('button', { name: 'Lobster', exact: true })).toBeVisible()
})

test('a result arrives although the realtime connection broke during the run', async ({ page }) => {
  const connections: WebSocketRoute[] = []
  let isBroken = false
  await page.routeWebSocket(/socket\.io/, connection => {
    if (isBroken) return void connection.close()
    connection.connectToServer()
    connections.push(connection)
  })
  await start(page)
  await runBoatApp(page)
  isBroken = true
  for (const connection of connections) await connection.close()
  await expect(save(page)).toBeVisible(SILENCE)
})
