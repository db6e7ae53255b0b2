/*
 * Tries reading, painting and laying out a brand on an invented one, kept in a temporary folder.
 * Before each test the folder is made whole again from the house's, so a test can damage it in one
 * way and expect the one complaint. Settings come from the project's own environment files, and
 * paths are relative, so it has to run from the project's root.
 */
import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { loadEnv, preprocessCSS, resolveConfig } from 'vite'
import { afterAll, beforeEach, expect, test } from 'vitest'
import { createPainter } from './createPainter'
import { fillPage } from './fillPage'
import { layOutBrand } from './layOutBrand'
import { paintStyles } from './paintStyles'
import { BRANDS, readBrand } from './readBrand'

/**
 * The "&" in the name shows whether pages escape it, and the colour is dark enough for white
 * words.
 */
const PLOMA = {
  name: 'Ploma & Co',
  color: '#0f7a5f',
  packageId: 'app.ploma.art',
  appOrigin: '200000',
  operator: 'Ploma Ltd',
}
/**
 * Violet on purpose: a brand's own drawing has to arrive as it is, unpainted.
 */
const LOGO = '<svg xmlns="http://www.w3.org/2000/svg"><path fill="#7a5af8" d="M0 0h9v9z"/></svg>'

const brands = mkdtempSync(join(tmpdir(), 'brands-'))
const folder = join(brands, 'ploma')
const settings = { ...loadEnv('test', '.'), VITE_BRAND: 'ploma' }

/** A brand that began as a copy of the house's, with everything changed that has to be. */
beforeEach(() => {
  // `force`, because one of the tests removes the folder itself.
  rmSync(folder, { recursive: true, force: true })
  cpSync(join(BRANDS, 'lunor'), folder, { recursive: true })
  for (const name of ['slogan', 'Vavuze_Logo', 'Loading_Transparency_Logo', 'favicon'])
    rmSync(join(folder, `${name}.svg`))
  writeFileSync(join(folder, 'logo.svg'), LOGO)
  writeFileSync(join(folder, 'APP_ICON.svg'), LOGO)
  change({})
})
afterAll(() => rmSync(brands, { recursive: true }))

function change(values: object) {
  // The house's name goes first, then PLOMA's values are laid over, then those of the test. One
  // that is `undefined` is dropped by `JSON.stringify`, and so counts as missing.
  const house = readFileSync(join(BRANDS, 'lunor/brand.json'), 'utf8').replace(/lunor/gi, 'ploma')
  writeFileSync(join(folder, 'brand.json'), JSON.stringify({ ...JSON.parse(house), ...PLOMA, ...values }))
}

test('another brand has its name in the pages, its colour in the pictures and its own logos', () => {
  const brand = readBrand(settings, brands)
  // "50%" is no mark, and %VITE_X% is one that `fillPage` doesn't know: both stay.
  expect(fillPage('<a href="/%PATH%/x">%PRODUCT%</a> 50% %VITE_X%', brand)).toBe(
    '<a href="/ploma/x">Ploma &amp; Co</a> 50% %VITE_X%',
  )
  const target = join(folder, 'out')
  layOutBrand(brand, target)
  const read = (name: string) => readFileSync(join(target, name), 'utf8')
  expect(read('Pemby_Task_Empty.svg')).toContain(PLOMA.color)
  expect(read('Pemby_Task_Empty.svg')).not.toContain('#7a5af8')
  expect([read('logo.svg'), read('Vavuze_Logo.svg'), read('favicon.svg')]).toEqual([LOGO, LOGO, LOGO])
})

test('only violet is painted, in whatever way it is written', () => {
  const paint = createPainter(PLOMA.color)
  // Capitals, commas and spaces are all understood, and the opacity stays: 122, 90, 248 is
  // #7a5af8, and 15, 122, 95 is #0f7a5f.
  expect(paint('#7A5AF8 rgba(122, 90, 248, 0.5) rgb(122 90 248 / 0.5)')).toBe(
    '#0f7a5f rgba(15, 122, 95, 0.5) rgb(15 122 95 / 0.5)',
  )
  const others = '#fff #000 #101828 #667085 #ffbc64 #ff5454 #13a865 url(#a)'
  expect(paint(others)).toBe(others)
})

test('style sheets are painted with what they import', async () => {
  const css = { postcss: { plugins: [paintStyles(PLOMA.color)] } }
  const config = await resolveConfig({ configFile: false, css }, 'build')
  // The sheet has nothing but an import, and its file name merely says where "./tokens.css" is
  // looked for. The painted value can come from there alone.
  const { code } = await preprocessCSS('@import "./tokens.css";', 'src/ui-kit/theme/theme.css', config)
  expect(code).toContain(`--purple-600: ${PLOMA.color}`)
})

// Each row has a name, the damage and a part of the expected message. The pale yellow has a
// contrast with white of about 1.5, where 4.5 is asked for.
test.each<[string, () => unknown, string]>([
  ['a missing value', () => change({ operator: undefined }), '"operator" has to be who runs the service'],
  ['a wrong one', () => change({ webHost: 'https://ploma.example/' }), '"webHost" has to be the host'],
  ['a pale colour', () => change({ color: '#ffcc00' }), "white words can't be read"],
  ['a foreign origin', () => change({ appOrigin: '110000' }), 'belongs to Quillo'],
  ['a missing page', () => rmSync(join(folder, 'privacy-terms.html')), 'privacy-terms.html is missing'],
  ['a foreign name', () => change({ email: 'hello@lunor.example' }), 'brand.json still names lunor'],
  [
    'a foreign logo',
    () => cpSync(join(BRANDS, 'lunor/logo.svg'), join(folder, 'logo.svg')),
    'logo.svg is still the one of lunor',
  ],
  ['damaged values', () => writeFileSync(join(folder, 'brand.json'), '{'), "brand.json can't be read"],
  ['no folder', () => rmSync(folder, { recursive: true }), 'VITE_BRAND is "ploma", but there is no'],
])('%s stops the build and says so', (_, damage, sentence) => {
  damage()
  expect(() => readBrand(settings, brands)).toThrow(sentence)
})

test('so does a wrong setting', () => {
  const wrong = { ...settings, VITE_STORAGE_KEY: 'short', VITE_STATIC_URL: 'static.ploma.example' }
  // Both complaints have to be in one error, the fixed settings before the addresses.
  expect(() => readBrand(wrong, brands)).toThrow(
    /VITE_STORAGE_KEY has to be .*\n.*VITE_STATIC_URL has to begin/,
  )
})
