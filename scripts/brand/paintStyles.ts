/*
 * A PostCSS plugin that sends the value of each declaration through the brand's painter, after the
 * other plugins have had their first turn at the sheet.
 */
import type { CSSOptions } from 'vite'
import { createPainter } from './createPainter'

type Tools = Exclude<CSSOptions['postcss'], string | undefined>
/**
 * Narrows the plugins that Vite accepts to the plain object form.
 */
type Tool = Extract<NonNullable<Tools['plugins']>[number], { postcssPlugin: string; OnceExit?: unknown }>

/** Paints style sheets once their imports are in them. */
export function paintStyles(color: string): Tool {
  const paint = createPainter(color)
  return {
    postcssPlugin: 'paint-styles',
    OnceExit(sheet) {
      sheet.walkDecls(declaration => {
        const painted = paint(declaration.value)
        if (painted !== declaration.value) declaration.value = painted
      })
    },
  }
}
