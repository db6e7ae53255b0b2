// film   records docs/film.webp, with which the README begins: a photo goes in, a picture comes out. Run after a build
import { readFileSync, statSync } from 'node:fs'
import { chooseLocalServices, findChromium, ROOT } from './prepare.mjs'

const OUT = 'docs/film.webp'
const APP = 'Felt Toy of You'
const APP_PATH = '/felt3'
const PHOTO = '/assets/world/photos/sol.jpg'
const SIZE = { width: 1140, height: 1050 }
const STEP_MS = 80
const PATIENCE = { timeout: 60_000 }

const STAGE = `<!doctype html>
<link rel="stylesheet" href="/platform/workbench.css">
<style>
  body { overflow: hidden; background-color: #fff }
  .phone { display: block; position: absolute; left: 560px; top: 32px; height: 844px;
    transform: scale(1.14); transform-origin: 0 0 }
  .card, .finger { position: absolute; z-index: 1; pointer-events: none }
  .card { left: 90px; top: 290px; width: 340px; border: 14px solid #fff; border-radius: 20px;
    box-shadow: var(--shadow-2); transform-origin: 0 0 }
  .finger { left: -27px; top: -27px; width: 54px; height: 54px; border-radius: 50%; background: rgb(16 24 40 / .28);
    visibility: hidden }
</style>
<img class="card" src="${PHOTO}"><iframe class="phone" src="/"></iframe><i class="finger"></i>`

process.chdir(ROOT)
chooseLocalServices()
process.env.PORT = String(20_000 + (process.pid % 12_000))
process.env.PLATFORM_DATA = 'memory'
const [{ preview }, { chromium }, { default: sharp }] = await Promise.all([
  import('vite'),
  import('@playwright/test'),
  import('sharp'),
])
const texts = JSON.parse(readFileSync('translations/en-US.json', 'utf8'))
const server = await preview({ logLevel: 'warn' })
const browser = await chromium.launch({
  executablePath: await findChromium(),
  // The phone is enlarged: with whole pixels for each letter, words run into each other.
  args: ['--font-render-hinting=none'],
})
const page = await browser.newPage({ viewport: SIZE })
const phone = page.frameLocator('iframe')
const camera = await page.context().newCDPSession(page)

/** The film, picture by picture. It is shot as slowly as the machine needs, and shown at its own pace. */
const frames = []

async function shoot(ms = STEP_MS) {
  const picture = await page.screenshot()
  const last = frames.at(-1)
  if (last?.picture.equals(picture)) last.delay += ms
  else frames.push({ picture, delay: ms })
}

async function shootFor(ms) {
  for (let passed = 0; passed < ms; passed += STEP_MS) await shoot()
}

/** Lets the page's own movements last as long as it takes to shoot them. */
async function slowDown() {
  const began = performance.now()
  const probes = 8
  for (let probe = 0; probe < probes; probe++) await page.screenshot()
  const playbackRate = STEP_MS / ((performance.now() - began) / probes)
  await camera.send('Animation.enable')
  await camera.send('Animation.setPlaybackRate', { playbackRate })
}

/** Something on the stage goes from one place to another, gently at both ends. */
async function move(selector, from, to, ms) {
  const steps = Math.ceil(ms / STEP_MS)
  for (let step = 1; step <= steps; step++) {
    const part = (1 - Math.cos((Math.PI * step) / steps)) / 2
    const between = from.map((value, at) => value + (to[at] - value) * part)
    await page.locator(selector).evaluate((element, [x, y, scale, turn]) => {
      const transform = `translate(${x}px, ${y}px) scale(${scale}) rotate(${turn}deg)`
      Object.assign(element.style, { transform, visibility: 'visible' })
    }, between)
    await shoot()
  }
}

const hide = selector =>
  page.locator(selector).evaluate(({ style }) => void Object.assign(style, { visibility: 'hidden' }))

async function tap(target) {
  const { x, y, width, height } = await target.boundingBox()
  const place = [x + width / 2, y + height / 2]
  await move('.finger', [place[0] + 60, place[1] + 160, 1, 0], [...place, 1, 0], 400)
  await move('.finger', [...place, 1, 0], [...place, 0.7, 0], 80)
  await target.click()
  await hide('.finger')
}

const AT_REST = [0, 0, 1, -5]

/** Where the card lies when it covers something in the phone. */
async function placeOver(target) {
  const { x, y, width, height } = await target.boundingBox()
  const card = await page
    .locator('.card')
    .evaluate(({ offsetLeft, offsetTop, offsetWidth }) => ({ offsetLeft, offsetTop, offsetWidth }))
  return [x - card.offsetLeft, y - card.offsetTop, Math.min(width, height) / card.offsetWidth, 0]
}

/** The photo flies into the phone, as if it had been chosen there. */
async function givePhoto() {
  const upload = phone
    .getByRole('dialog')
    .last()
    .getByRole('button', { name: texts.PostDetails_Upload_Button })
  const place = await placeOver(upload)
  const chooser = page.waitForEvent('filechooser')
  await tap(upload)
  await move('.card', AT_REST, place, 560)
  const photo = await (await page.request.get(`http://localhost:${process.env.PORT}${PHOTO}`)).body()
  await (await chooser).setFiles({ name: 'me.jpg', mimeType: 'image/jpeg', buffer: photo })
  await upload.waitFor({ ...PATIENCE, state: 'hidden' })
  await hide('.card')
}

/** What came out lies where the photo lay. */
async function takePicture() {
  const picture = phone.getByRole('main').getByRole('img', { name: APP }).last()
  const address = await picture.evaluate(({ currentSrc }) => currentSrc)
  await page.locator('.card').evaluate((card, src) => {
    card.src = src
    return card.decode()
  }, address)
  await move('.card', await placeOver(picture), AT_REST, 640)
}

/** The platform draws its pictures when they are first asked for. A look in advance saves the film the wait. */
async function rehearse(address) {
  const rehearsal = await browser.newPage({ viewport: { width: 390, height: 844 } })
  await rehearsal.goto(address)
  await rehearsal.getByText(APP).last().waitFor(PATIENCE)
  await rehearsal.waitForLoadState('networkidle', PATIENCE)
  await rehearsal.close()
}

async function develop() {
  const pictures = frames.map(({ picture }) => picture)
  const delay = frames.map(frame => frame.delay)
  await sharp(pictures, { join: { animated: true } })
    .webp({ quality: 85, effort: 6, loop: 0, delay })
    .toFile(OUT)
  const seconds = delay.reduce((sum, ms) => sum + ms, 0) / 1000
  console.log(`${OUT}: ${seconds.toFixed(1)} s, ${Math.round(statSync(OUT).size / 1024)} KB`)
}

const origin = `http://app.localhost:${process.env.PORT}`
await page.addInitScript(() => {
  const state = { skipButtonClickIsRead: true }
  localStorage.setItem('user_behavior_map', JSON.stringify({ state, version: 0 }))
  localStorage.setItem('isTaskGestureGuidance', 'true')
})
await rehearse(origin + APP_PATH)
// The credits of this day were collected elsewhere: nothing opens by itself.
await page.route('**/assets-reward/sign-in/reward', route =>
  route.fulfill({ json: { code: 0, msg: '', data: { first: false } } }),
)
await page.route(`${origin}/film`, route => route.fulfill({ contentType: 'text/html', body: STAGE }))
await page.goto(`${origin}/film`)
const app = phone.getByText(APP).first()
await app.waitFor(PATIENCE)
await page.waitForLoadState('networkidle')
await slowDown()
// The home page's pictures take turns: it begins when one is there.
while (!(await page.screenshot()).equals(await page.screenshot()));

await move('.card', AT_REST, AT_REST, STEP_MS)
await shoot(600)
await tap(app)
await shootFor(900)
await givePhoto()
await shootFor(500)
await tap(phone.getByRole('dialog').last().getByRole('button', { name: texts.Creator_Create_Action }))
await shootFor(1400)
await phone.getByRole('button', { name: texts.Business_Download_Action }).waitFor(PATIENCE)
await shootFor(800)
await takePicture()
// It stays for a moment before all begins again.
await shoot(1800)

await develop()
await browser.close()
await server.close()
process.exit()
