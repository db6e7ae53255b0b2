import { readFileSync } from 'node:fs'
import { join } from 'node:path'
import { createPainter } from '../../scripts/brand/createPainter'
import { escapeText } from '../util/escapeText'

const ROOT = join(import.meta.dirname, '../..')
const STYLES = ['src/ui-kit/theme/tokens.css', 'src/ui-kit/theme/fonts.css']

/** The brand that is being built, as the build has laid it out. */
export function readBrandFile(): { name: string; slogan: string; color: string } {
  return JSON.parse(readFileSync(join(ROOT, 'web_offline/brand/brand.json'), 'utf8'))
}

/** The client's own colours and letters, for pages that are no part of it. */
export function readStyles(page: 'workbench' | 'articles'): string {
  const files = [...STYLES, `platform/workbench/${page}.css`]
  const styles = files.map(file => readFileSync(join(ROOT, file), 'utf8')).join('\n')
  return createPainter(readBrandFile().color)(styles).replaceAll(
    '@fontsource/poppins/files/',
    '/assets/fonts/',
  )
}

export function drawPage(title: string, body: string): string {
  const { name } = readBrandFile()
  return `<!doctype html>
<html lang="en">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeText(`${title} - ${name}`)}</title>
<link rel="icon" href="/assets/brand/favicon.svg">
<link rel="stylesheet" href="/platform/workbench.css">
</head>
<body>${body}</body>
</html>`
}
