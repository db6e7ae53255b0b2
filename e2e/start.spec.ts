/*
 * Starts the client under good and bad conditions and judges it by what a user sees: the splash
 * gone and the home screen there. Most journeys have the same shape: listeners, routes and init
 * scripts are set up first, because they act only on what happens after them, then the page is
 * opened and expectHome waits for it. The faults are a table of preparations, and a loop makes one
 * test out of each entry. The base address stands for the app; with app.localhost replaced by
 * localhost, the same client is met as a browser meets it.
 */
import { devices, expect, type Page, test } from '@playwright/test'
import { press } from './press'
import { say, someCredits } from './say'
import { skipOnboarding } from './skipOnboarding'

const SPLASH = '#globalLoading'

/** Errors and warnings of the page and of the browser, such as files that are not there. */
function watchConsole(page: Page): string[] {
  // The array is handed back empty and filled by the listeners later. A caller keeps the reference
  // and reads it at the end of the journey.
  const complaints: string[] = []
  page.on('pageerror', error => complaints.push(String(error)))
  page.on('console', message => {
    if (['error', 'warning'].includes(message.type())) complaints.push(message.text())
  })
  return complaints
}

async function expectHome(page: Page) {
  // Hiding the splash is not enough, it has to leave the document. The Discover button need only
  // be attached, so it may lie under something else.
  await expect(page.locator(SPLASH)).toHaveCount(0)
  await expect(page.getByRole('button', { name: say('Tab_Discover_Action'), exact: true })).toBeAttached()
}

test('a new phone becomes a guest, and the console stays clean', async ({ page }) => {
  const complaints = watchConsole(page)
  // The wait begins before the navigation and is awaited after it. Started later, it could miss
  // the response and run into its timeout.
  const signIn = page.waitForResponse('**/accounts/tourist/login')
  await page.goto('/')
  expect((await (await signIn).json()).data).toMatchObject({ tourist: true, register: true })
  await expectHome(page)
  // The comparison below looks at the array once and does not retry, so late requests must have
  // had their chance to complain.
  await page.waitForLoadState('networkidle')
  expect(complaints).toEqual([])
})

test('a browser stays signed out until somebody signs in, and its console stays clean', async ({
  page,
  baseURL,
}) => {
  const complaints = watchConsole(page)
  const user = page.waitForResponse('**/api/user/v2/accounts')
  // For example, app.localhost:8080 becomes localhost:8080. That is another origin, with a storage
  // of its own.
  await page.goto(String(baseURL).replace('app.localhost', 'localhost'))
  expect((await (await user).json()).code).toBe(100007)
  await expectHome(page)
  expect(await page.evaluate(() => 'AndroidInterface' in window)).toBe(false)
  await page.waitForLoadState('networkidle')
  expect(complaints).toEqual([])
})

/**
 * The reply that carries this is well formed and has code 0. Just the values under data are odd:
 * null, a number, a string and an array.
 */
const damagedConfiguration = { appSpec: null, pageConfig: { pageEnum: 5 }, labelBlock: 'x', feedback: [] }

const FAULTS: Record<string, (page: Page) => Promise<unknown>> = {
  'a slow configuration': page =>
    page.route('**/fe/configData', async route => {
      // After three seconds the request goes on to the server, so the reply is late but genuine.
      await new Promise(resolve => setTimeout(resolve, 3000))
      await route.continue()
    }),
  'no configuration': page => page.route('**/fe/configData', route => route.abort()),
  'a damaged configuration': page =>
    page.route('**/fe/configData', route =>
      route.fulfill({ json: { code: 0, msg: '', data: damagedConfiguration } }),
    ),
  'WebSockets blocked': page => page.routeWebSocket(/socket\.io/, connection => connection.close()),
  'a full storage': page =>
    page.addInitScript(() => {
      // Sizes halve from 1048576 characters down to 1. At each size the inner loop has no end of
      // its own: it writes until setItem throws, and the next smaller size fills the gap. With
      // 1500000 characters free, one value of 1048576 fits, none of 524288, then one of 262144,
      // and so on. Size and count in the key keep a value from replacing an earlier one.
      for (let size = 2 ** 20; size >= 1; size /= 2) {
        try {
          for (let count = 0; ; count++) localStorage.setItem(`${size} ${count}`, 'x'.repeat(size))
        } catch {}
      }
    }),
  'a storage that takes nothing': page =>
    page.addInitScript(() => {
      // localStorage and sessionStorage share this prototype, so both refuse to write, while
      // reading still works.
      Storage.prototype.setItem = () => {
        throw new DOMException('No room', 'QuotaExceededError')
      }
    }),
  'no right to store anything': page =>
    page.addInitScript(() => {
      for (const name of ['localStorage', 'sessionStorage', 'indexedDB', 'caches']) {
        // The getter throws as soon as the name is read from window, before a method could be
        // called. A mere check whether the storage exists meets the error as well.
        Object.defineProperty(window, name, {
          get: () => {
            throw new DOMException('Access is denied', 'SecurityError')
          },
          configurable: true,
        })
      }
    }),
}

for (const [name, prepare] of Object.entries(FAULTS)) {
  test(`the client starts with ${name}`, async ({ page }) => {
    await skipOnboarding(page)
    // Routes and init scripts must be in place before the navigation, or the client would start
    // without the fault.
    await prepare(page)
    await page.goto('/')
    await expectHome(page)
    await expect(page.getByRole('button', { name: someCredits })).toBeVisible()
  })
}

test('whatever is stored, the client starts', async ({ page }) => {
  await page.goto('/')
  await expectHome(page)
  // The first visit lets the client write its own keys, and their values are then replaced. The
  // three texts fail at different depths: JSON that parses to null, JSON that is cut off and
  // doesn't parse, and a sound envelope with null inside.
  for (const rubbish of ['null', '{"broken', '{"state":{"userState":null},"version":0}']) {
    await page.evaluate(text => {
      for (const storage of [localStorage, sessionStorage])
        for (const key of Object.keys(storage)) storage.setItem(key, text)
    }, rubbish)
    await page.reload()
    await expectHome(page)
  }
})

test('a connection that saves data fetches no screen ahead', async ({ page }) => {
  await skipOnboarding(page)
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'connection', { value: { saveData: true } }),
  )
  const files: string[] = []
  // Requests are collected from before the navigation on. A path such as /assets/form-1.js would
  // stay in the filtered list below and fail the test.
  page.on('request', request => files.push(new URL(request.url()).pathname))
  await page.goto('/')
  // Notices come after the first screen, as what is fetched ahead would.
  await expect(page.locator('[aria-live=polite]').first()).toBeAttached()
  await page.waitForLoadState('networkidle')
  expect(files.filter(file => /\/assets\/(app|form)-/.test(file))).toEqual([])
})

test('Discover has the order that the address asked for', async ({ page }) => {
  await skipOnboarding(page)
  await page.goto('/?sortType=mostrun')
  await expectHome(page)
  // Waiting starts once the home screen is there, so a feed request made while the page was
  // loading is not taken for the one that the press causes. A missing parameter would be read as
  // null, so the empty string below shows that sortType was sent, and sent empty.
  const feed = page.waitForRequest('**/publications/applications/simple?*')
  await press(page.getByRole('button', { name: say('Tab_Discover_Action'), exact: true }))
  // The server knows the most run ones as those without an order.
  expect(new URL((await feed).url()).searchParams.get('sortType')).toBe('')
})

test('without a connection the offline page shows, and the client returns with the connection', async ({
  page,
  context,
  baseURL,
}) => {
  // A service worker belongs to one origin, so both hosts have to show that they can do without a
  // connection.
  for (const address of [String(baseURL), String(baseURL).replace('app.localhost', 'localhost')]) {
    await page.goto(address)
    await expectHome(page)
    // ready resolves once a worker is active. Going offline earlier, the reload might find nobody
    // to answer it.
    await page.evaluate(async () => void (await navigator.serviceWorker.ready))
    await context.setOffline(true)
    await page.reload()
    const offlineTitle = page.getByRole('heading', { name: say('Offline_Page_Title') })
    await expect(offlineTitle).toBeVisible()
    // The title is visible already, so seeing it proves nothing about the button. The load event
    // shows that the page really was loaded again, still offline.
    const isLoadedAgain = page.waitForEvent('load')
    await press(page.getByRole('button', { name: say('Offline_Page_Action') }))
    await isLoadedAgain
    await expect(offlineTitle).toBeVisible()
    // Nothing is pressed after this: the client has to come back by itself.
    await context.setOffline(false)
    await expectHome(page)
  }
})

test('a client that fails for another reason says that, and names the error on the console', async ({
  page,
}) => {
  const complaints = watchConsole(page)
  await page.route('**/assets/shell-*.js', route =>
    route.fulfill({ contentType: 'text/javascript', body: "throw new Error('nothing works')" }),
  )
  await page.goto('/')
  // The failure is shown inside an iframe, which locators of the page don't look into.
  const failure = page.frameLocator('iframe')
  await expect(failure.getByRole('heading', { name: say('Atomic_Error_Title') })).toBeVisible()
  expect(complaints.join()).toContain('nothing works')
  // With the route still in place, the next attempt would be given the throwing script again.
  await page.unroute('**/assets/shell-*.js')
  await press(failure.getByRole('button', { name: say('Offline_Page_Action') }))
  await expectHome(page)
})

test.describe('in a phone’s browser', () => {
  // Just the user agent is taken from the device. Its screen size and touch settings are not.
  test.use({ userAgent: devices['Pixel 7'].userAgent })

  test('an invitation leads to the shared page', async ({ page, baseURL }) => {
    const site = String(baseURL).replace('app.localhost', 'localhost')
    // The doubled slash and the repeated invite must vanish from the address, while pen28 and the
    // query stay.
    await page.goto(`${site}//invite/invite/pen28?source=share`)
    await expect(page).toHaveURL(`${site}/pen28?source=share`)
    await expect(page.getByRole('button', { name: say('Creator_Create_Action') })).toBeVisible()
    expect(await page.locator('#deepLink').getAttribute('href')).toBe('/')
  })
})
