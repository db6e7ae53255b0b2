/*
 * Finds the brand that the settings name, checks it and hands its values on. The checks go in
 * stages, since each needs the one before: settings, folder, readable JSON, then values and files.
 * A stage gathers all its faults before it throws, so that they can be mended together. Rules
 * stand in tables beside the hint that completes the complaint.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join, resolve } from 'node:path'
import { BRAND_TABLE } from '#/foundation/config/brandTable'
import type house from '../../web_offline/assets/lunor/brand.json'
import { contrastWithWhite, readHex } from './shades'

/**
 * Its shape is taken from the house's own brand.json. A field that is added there has to get a
 * rule in `FIELDS` too, or the types don't fit.
 */
export type Brand = typeof house & {
  /** Names its folder, and stands in its addresses. */
  path: string
  folder: string
}

export const BRANDS = resolve(import.meta.dirname, '../../web_offline/assets')
/** The brand that the client was made for. Others begin as a copy of its folder. */
const HOUSE = 'lunor'
/** Logos and pages without which nothing can be built. */
const OWN_FILES = ['logo.svg', 'APP_ICON.svg', 'privacy-policy.html', 'privacy-terms.html']
const ENOUGH_CONTRAST = 4.5

const ADDRESS = /^https:\/\/\S+$/
const HOST = /^[\w-]+(\.[\w-]+)+$/
const SOME_TEXT = /\S/
/** Where a service is asked; without one it never is. */
const PLACE = /^$|^(https?:\/)?\/\S+$/

/**
 * A hint ends the sentence '"name" has to be ...', and is worded for that.
 */
const FIELDS: Record<keyof typeof house, [rule: RegExp, hint: string]> = {
  name: [SOME_TEXT, 'what people call the product'],
  slogan: [SOME_TEXT, 'what stands behind the name in the title'],
  description: [SOME_TEXT, 'one or two sentences for search engines'],
  color: [/^#[\da-f]{6}$/i, 'the colour of buttons, such as "#7a5af8"'],
  packageId: [/^\w+(\.\w+)+$/, 'the id of the Android app, such as "app.lunor.art"'],
  appOrigin: [/^\d+$/, 'the code by which the server knows the app, such as "100000"'],
  productId: [/^\d+$/, 'the number of the product on the server'],
  homePageId: [/^\d+$/, 'the number of its home page on the server'],
  operator: [SOME_TEXT, 'who runs the service: the legal pages name them'],
  email: [/^\S+@\S+\.\S+$/, 'the address that people write to'],
  whatsapp: [/^\d*$/, 'a phone number in digits only, or empty'],
  webHost: [HOST, 'the host of the web site, such as "lunor.example"'],
  cdnHost: [new RegExp(`^$|${HOST.source}`), 'the host of the static files inside the app, or empty'],
  watermark: [ADDRESS, 'the https address of the picture for watermarks'],
  testWatermark: [ADDRESS, 'the same for the test environment'],
  feedbackForm: [ADDRESS, 'the https address of the feedback form'],
  reportForm: [ADDRESS, 'the https address of the form that reports content'],
  creatorGuide: [ADDRESS, 'the https address of the guide for creators'],
}

/**
 * A setting that is missing is tested as an empty text, so `VITE_ENVIRONMENT` is the one that may
 * be left out.
 */
const SETTINGS: Record<string, [rule: RegExp, hint: string]> = {
  VITE_ENVIRONMENT: [/^(orvo-tencent-(test|zprod))?$/, 'one of the names in .env, or empty'],
  VITE_STORAGE_KEY: [/^[\x20-\x7e]{16}$/, '16 letters, digits or signs'],
  VITE_STORAGE_VECTOR: [/^[\x20-\x7e]{16}$/, '16 letters, digits or signs'],
  VITE_INSTALL_REFERRER_KEY: [/^[\da-f]{64}$/i, '64 hexadecimal digits'],
}

function findFaults(path: string, folder: string, values: Partial<typeof house>): string[] {
  // A line break stands for a missing value, because none of the rules accepts it. An empty text
  // wouldn't do: "whatsapp" and "cdnHost" may be empty, but not absent.
  const faults = Object.entries(FIELDS)
    .filter(([name, [rule]]) => !rule.test(String(values[name as keyof typeof house] ?? '\n')))
    .map(([name, [, hint]]) => `brand.json: "${name}" has to be ${hint}`)
  const { color = '', packageId = '', appOrigin, name } = values
  // A colour that can't be read has its complaint already, and gets no second one about contrast.
  const contrast = FIELDS.color[0].test(color) ? contrastWithWhite(readHex(color)) : ENOUGH_CONTRAST
  if (contrast < ENOUGH_CONTRAST)
    faults.push(`brand.json: white words can't be read on "${color}"; a darker one will do`)
  // Package id, origin and product name belong together. An entry that agrees in all three is this
  // brand itself; one that shares just the id or the origin is somebody else's. With the origin
  // "110000", "app.ploma.art" would take Quillo's.
  for (const [id, known] of Object.entries(BRAND_TABLE)) {
    const isSame = id === packageId && known.appOrigin === appOrigin && known.product === name
    if (!isSame && (id === packageId || known.appOrigin === appOrigin))
      faults.push(`brand.json: ${id} with the origin ${known.appOrigin} belongs to ${known.product}`)
  }
  for (const file of OWN_FILES) if (!existsSync(join(folder, file))) faults.push(`${file} is missing`)
  // The house may of course name itself.
  return path === HOUSE ? faults : [...faults, ...findLeftovers(folder)]
}

/** What a copy of the house's folder has kept of it. */
function findLeftovers(folder: string): string[] {
  const files = readdirSync(folder).filter(file => /\.(svg|json|html)$/.test(file))
  return files.flatMap(file => {
    const text = readFileSync(join(folder, file), 'utf8')
    const original = join(BRANDS, HOUSE, file)
    // An unchanged drawing is reported once, as a whole, and not searched for the name as well.
    if (file.endsWith('.svg') && existsSync(original) && readFileSync(original, 'utf8') === text)
      return `${file} is still the one of ${HOUSE}: draw your own, or delete it if it isn't needed`
    // Capitals don't matter. `at` counts from 0 and editors from 1, so a find in the third line is
    // told as 3.
    const lines = text.split('\n').flatMap((line, at) => (new RegExp(HOUSE, 'i').test(line) ? at + 1 : []))
    return lines.length ? `${file} still names ${HOUSE}, in line ${lines.join(', ')}` : []
  })
}

/**
 * Returns to nobody, and its type says so: that is how the compiler knows `values` to be set after
 * the `catch` in `readBrand`.
 */
function fail(title: string, faults: string[]): never {
  const error = new Error([title, ...faults.map(fault => `  - ${fault}`)].join('\n'))
  // The build prints it: where in the code it was found helps nobody.
  error.stack = error.message
  throw error
}

/** The brand that the settings name. What is missing or wrong stops the build, all of it at once. */
export function readBrand(settings: Record<string, string>, brands = BRANDS): Brand {
  const wrong = Object.entries(SETTINGS).filter(([name, [rule]]) => !rule.test(settings[name] ?? ''))
  const lost = Object.entries(settings).filter(
    ([name, value]) => /^VITE_.*_URL$/.test(name) && !PLACE.test(value),
  )
  const faults = [
    ...wrong.map(([name, [, hint]]) => `${name} has to be ${hint}`),
    ...lost.map(([name]) => `${name} has to begin with "https://" or "/", or to be empty`),
  ]
  if (faults.length) fail('Settings (.env)', faults)
  const path = settings.VITE_BRAND ?? ''
  const folder = join(brands, path)
  const file = join(folder, 'brand.json')
  // The name becomes part of a path and of addresses, so its form is checked as well: "../art" or
  // "Ploma" is refused even if such a folder exists.
  if (!/^[a-z][a-z\d-]*$/.test(path) || !existsSync(file))
    fail('Settings (.env)', [
      `VITE_BRAND is "${path}", but there is no web_offline/assets/${path}/brand.json`,
    ])
  let values: typeof house
  try {
    values = JSON.parse(readFileSync(file, 'utf8'))
  } catch (error) {
    fail(`web_offline/assets/${path}`, [`brand.json can't be read: ${(error as Error).message}`])
  }
  const flaws = findFaults(path, folder, values)
  if (flaws.length) fail(`web_offline/assets/${path}`, flaws)
  // Placed last, `path` and `folder` win over fields of the same name in the file.
  return { ...values, path, folder }
}
