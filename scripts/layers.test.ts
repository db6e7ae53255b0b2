/*
 * Runs the real Biome binary over small invented source trees and looks for file names in what it
 * prints, so the project's own lint configuration is what gets tested. Each test passes pairs of
 * path and text to one helper, which writes them to a temporary folder beside copies of the
 * configuration, lints there and returns the output as one string. A path found in that string
 * counts as refused, a path that is absent as accepted. The tests share no files.
 */
import { spawnSync } from 'node:child_process'
import { copyFileSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join, resolve } from 'node:path'
import { expect, test } from 'vitest'

/**
 * Importing file, then what it imports. Paths must differ across both tables: a repeated one would
 * overwrite the earlier file, and the report is searched by path alone.
 */
const REFUSED = [
  ['src/foundation/net/a.ts', '#/account/useUserStore'],
  ['src/account/b.ts', '#/ui-kit/icons/SvgIcon'],
  ['src/analytics/c.ts', '#/navigation/probe'],
  ['src/ui-kit/controls/d.ts', '#/navigation/probe'],
  ['src/navigation/e.ts', '#/domain/apps/probe'],
  ['src/navigation/tabs.ts', '#/phone-kit/probe'],
  ['src/domain/apps/sheet.ts', '#/phone-kit/probe'],
  ['src/phone-kit/cover.ts', '#/features/feed/probe'],
  ['src/domain/forms/model/f.ts', '#/features/feed/probe'],
  ['src/domain/forms/model/z.ts', '#/domain/apps/probe'],
  ['src/domain/apps/ab.ts', '../runs/probe'],
  ['src/features/feed/g.ts', '#/phone/probe'],
  ['src/features/feed/h.ts', '#/features/social/probe'],
  ['src/features/editors/form/i.ts', '#/features/editors/canvas/probe'],
  ['src/features/feed/j.ts', '../social/probe'],
  ['src/foundation/k.ts', '../account/probe'],
  ['src/foundation/net/l.ts', '../../account/probe'],
  ['src/desktop/m.ts', '#/phone/probe'],
  ['src/start/v.ts', '#/phone/probe'],
  ['src/phone/w.ts', '#/features/feed/wide/probe'],
  ['src/features/feed/x.ts', './wide/probe'],
  ['src/features/feed/drawer.ts', '#/wide-kit/probe'],
  ['src/features/feed/wide/swipe.ts', '#/phone-kit/probe'],
]
/**
 * A row here fails on any complaint that names its file, not just one about folder order.
 */
const ALLOWED = [
  ['src/account/n.ts', '#/analytics/probe'],
  ['src/features/feed/deep/o.ts', '#/features/feed/probe'],
  ['src/features/feed/deep/p.ts', '../probe'],
  ['src/features/editors/form/q.ts', '#/features/editors/parts/probe'],
  ['src/features/feed/r.ts', '#/domain/apps/probe'],
  ['src/domain/build/ac.ts', '#/domain/forms/probe'],
  ['src/domain/forms/ad.test.ts', '#/domain/build/probe'],
  ['src/phone/s.ts', '#/features/feed/probe'],
  ['src/desktop/y.ts', '#/features/feed/wide/probe'],
  ['src/features/feed/phoneViews.ts', '#/phone-kit/probe'],
  ['src/features/feed/wide/views.ts', '#/wide-kit/probe'],
  ['src/features/editors/workflow/af.ts', '#/features/editors/canvas/probe'],
  ['src/features/editors/parts/ae.ts', '#/wide-kit/probe'],
  ['src/features/feed/u.test.ts', '#/phone/wire'],
  ['src/ui-kit/lists/t.ts', '../../../translations/en-US.json'],
]

/** What the linter says about files of ours, by name and text. */
function lint(files: [name: string, text: string][]): string {
  // A new folder for each call keeps one test's files out of another's report.
  const folder = mkdtempSync(join(tmpdir(), 'lunor-layers-'))
  const rules = ['scripts/layers.grit', 'scripts/pictures.grit']
  // Copied by relative path, so the tests have to run from the project's root.
  for (const file of ['biome.json', 'tsconfig.json', 'package.json', ...rules]) {
    mkdirSync(join(folder, dirname(file)), { recursive: true })
    copyFileSync(file, join(folder, file))
  }
  for (const [name, text] of files) {
    mkdirSync(join(folder, dirname(name)), { recursive: true })
    writeFileSync(join(folder, name), text)
  }
  // The temporary folder is no repository, hence no version control. The 23 refused rows and the
  // lazy import need more diagnostics than the 20 Biome prints by default.
  const values = ['lint', '--vcs-enabled=false', '--max-diagnostics=100', 'src']
  // The path is made absolute because the child runs in another folder. Findings give a failing
  // exit status, which spawnSync returns instead of throwing, so the folder is still removed.
  const { stdout, stderr } = spawnSync(resolve('node_modules/.bin/biome'), values, {
    cwd: folder,
    encoding: 'utf8',
  })
  rmSync(folder, { recursive: true })
  return stdout + stderr
}

test('an import against the order of the folders is refused, with a hint where it belongs', () => {
  // A module that is loaded later counts like one that is imported.
  const report = lint([
    ...REFUSED.map(([file, from]): [string, string] => [file, `export { value } from '${from}'\n`]),
    ...ALLOWED.map(([file, from]): [string, string] => [file, `export { value } from '${from}'\n`]),
    ['src/features/feed/lazy.ts', "export const load = () => import('#/features/social/probe')\n"],
  ])
  // Keeps the order of the tables, so one comparison proves that the refused files are all named
  // and the allowed ones are not.
  const named = [...REFUSED, ...ALLOWED].map(([file]) => file).filter(file => report.includes(file))
  expect(named).toEqual(REFUSED.map(([file]) => file))
  expect(report).toContain('src/features/feed/lazy.ts')
  expect(report).toContain('Move the shared part down')
})

test('a circle of files is refused, also when only types go round', () => {
  const report = lint([
    ['src/foundation/a.ts', "import type { B } from '#/foundation/b'\nexport type A = B[]\n"],
    ['src/foundation/b.ts', "import type { A } from './a'\nexport type B = A | string\n"],
    ['src/foundation/c.ts', "import type { A } from './a'\nexport type C = A\n"],
  ])
  expect(report).toContain('src/foundation/a.ts')
  expect(report).toContain('src/foundation/b.ts')
  // It imports from the circle, but nothing in the circle leads back to it.
  expect(report).not.toContain('src/foundation/c.ts')
})

test('pictures that are taken out of their object are refused', () => {
  const report = lint([
    ['src/domain/a.ts', 'const { Coin } = brandResources.image\nexport const a = Coin\n'],
    ['src/domain/b.ts', 'export const b = brandResources.image.Coin\n'],
  ])
  expect(report).toContain('src/domain/a.ts')
  // Reading the picture through its object is the accepted form; destructuring is not.
  expect(report).not.toContain('src/domain/b.ts')
})
