import { spawnSync } from 'node:child_process'
import { copyFileSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join, resolve } from 'node:path'
import { expect, test } from 'vitest'

const CASES = [
  ['src/foundation/net/a.ts', '#/account/useUserStore', 'refused'],
  ['src/foundation/net/b.ts', '../../features/feed/probe', 'refused'],
  ['src/account/c.ts', '#/ui-kit/icons/SvgIcon', 'refused'],
  ['src/ui-kit/controls/d.ts', '#/mobile/navigation/probe', 'refused'],
  ['src/features/feed/e.ts', '#/builder/form/probe', 'refused'],
  ['src/features/feed/f.ts', '#/mobile/shell/probe', 'refused'],
  ['src/features/feed/g.ts', '#/builder/form/model/probe', 'allowed'],
  ['src/features/feed/h.ts', '#/ui-kit/icons/SvgIcon', 'allowed'],
  ['src/mobile/shell/i.ts', '#/features/feed/probe', 'allowed'],
]

test('an import against the order of the layers is refused, with a hint where it belongs', () => {
  const folder = mkdtempSync(join(tmpdir(), 'lunor-layers-'))
  copyFileSync('biome.json', join(folder, 'biome.json'))
  for (const [file, imported] of CASES) {
    mkdirSync(join(folder, dirname(file)), { recursive: true })
    writeFileSync(join(folder, file), `export { value } from '${imported}'\n`)
  }
  const biome = resolve('node_modules/.bin/biome')
  const command = [
    'lint',
    '--vcs-enabled=false',
    '--only=style/noRestrictedImports',
    '--max-diagnostics=50',
    'src',
  ]
  const { stdout, stderr } = spawnSync(biome, command, { cwd: folder, encoding: 'utf8' })
  rmSync(folder, { recursive: true })
  const report = stdout + stderr
  const verdicts = CASES.map(([file, imported]) => [
    file,
    imported,
    report.includes(file) ? 'refused' : 'allowed',
  ])
  expect(verdicts).toEqual(CASES)
  expect(report).toContain('Move the shared part down')
})
