import { spawnSync } from 'node:child_process'
import { copyFileSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join, resolve } from 'node:path'
import { expect, test } from 'vitest'

const CASES = [
  ['src/foundation/net/a.ts', '#/account/useUserStore', 'refused'],
  ['src/foundation/net/b.ts', '../../features/feed/probe', 'refused'],
  ['src/account/c.ts', '#/ui-kit/icons/SvgIcon', 'refused'],
  ['src/analytics/j.ts', '#/ui-kit/icons/SvgIcon', 'refused'],
  ['src/ui-kit/controls/d.ts', '#/mobile/navigation/probe', 'refused'],
  ['src/mobile/navigation/k.ts', '#/features/feed/probe', 'refused'],
  ['src/builder/form/model/l.ts', '#/features/feed/probe', 'refused'],
  ['src/features/feed/e.ts', '#/builder/form/probe', 'refused'],
  ['src/features/feed/f.ts', '#/mobile/shell/probe', 'refused'],
  ['src/builder/form/m.ts', '#/mobile/shell/probe', 'refused'],
  ['src/builder/form/model/n.ts', '#/builder/workflow/model/probe', 'allowed'],
  ['src/features/feed/g.ts', '#/builder/form/model/probe', 'allowed'],
  ['src/features/feed/h.ts', '#/ui-kit/icons/SvgIcon', 'allowed'],
  ['src/mobile/shell/i.ts', '#/features/feed/probe', 'allowed'],
]

/** What the linter says about files of ours, by name and text, when it checks one rule. */
function lint(rule: string, files: [name: string, text: string][]): string {
  const folder = mkdtempSync(join(tmpdir(), 'lunor-layers-'))
  for (const file of ['biome.json', 'tsconfig.json', 'package.json']) copyFileSync(file, join(folder, file))
  for (const [name, text] of files) {
    mkdirSync(join(folder, dirname(name)), { recursive: true })
    writeFileSync(join(folder, name), text)
  }
  const values = ['lint', '--vcs-enabled=false', `--only=${rule}`, '--max-diagnostics=50', 'src']
  const { stdout, stderr } = spawnSync(resolve('node_modules/.bin/biome'), values, {
    cwd: folder,
    encoding: 'utf8',
  })
  rmSync(folder, { recursive: true })
  return stdout + stderr
}

test('an import against the order of the layers is refused, with a hint where it belongs', () => {
  const report = lint(
    'style/noRestrictedImports',
    CASES.map(([file, imported]) => [file, `export { value } from '${imported}'\n`]),
  )
  const verdicts = CASES.map(([file, imported]) => [
    file,
    imported,
    report.includes(file) ? 'refused' : 'allowed',
  ])
  expect(verdicts).toEqual(CASES)
  expect(report).toContain('Move the shared part down')
})

test('a circle of files is refused, also when only types go round', () => {
  const report = lint('suspicious/noImportCycles', [
    ['src/foundation/a.ts', "import type { B } from '#/foundation/b'\nexport type A = B[]\n"],
    ['src/foundation/b.ts', "import type { A } from './a'\nexport type B = A | string\n"],
    ['src/foundation/c.ts', "import type { A } from './a'\nexport type C = A\n"],
  ])
  expect(report).toContain('src/foundation/a.ts')
  expect(report).toContain('src/foundation/b.ts')
  expect(report).not.toContain('src/foundation/c.ts')
})
