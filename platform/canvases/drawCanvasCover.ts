/*
 * Writes a canvas as an SVG whose nodes are absolutely placed HTML boxes. The pictures are read
 * first and kept by input id; then `drawNode` turns each node into markup and notes the font
 * families it used, and `embedFont` puts those fonts into the style sheet. Colours, families and
 * numbers from the canvas are checked or converted before they enter the markup, and text is
 * escaped.
 */
import { existsSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import type { Path } from '#/foundation/api/records/common'
import { isRecord } from '../Call'
import { escapeText } from '../escapeText'

const FONTS = join(import.meta.dirname, '../../node_modules/@fontsource')
/**
 * Colours are pasted into a style attribute, so only hex and rgb forms pass. A named colour such
 * as `red` does not match and counts as none.
 */
const COLOUR = /^(#[\da-f]{3,8}|rgba?\([\d., ]{5,40}\))$/i
const FAMILY = /^[\w ]{1,40}$/

/** Corners as shares of the box. */
const OUTLINES: Record<string, string> = {
  VStar: '50% 0, 62% 35%, 98% 35%, 69% 57%, 79% 91%, 50% 70%, 21% 91%, 31% 57%, 2% 35%, 38% 35%',
  VPolygon: '50% 0, 93% 75%, 7% 75%',
}

/**
 * A canvas as one picture. It is a page within an SVG: the browser that shows it breaks the lines and has letters for
 * every language. `read` gives a small picture as a data address.
 */
export async function drawCanvasCover(
  content: string,
  { width, height }: { width: number; height: number },
  read: (path: Path) => Promise<string>,
): Promise<Buffer> {
  const { json, input } = JSON.parse(content)
  const nodes: unknown = JSON.parse(json).children
  const families = new Set<string>()
  const pictures = new Map<unknown, string>()
  // Entries that are no records are skipped, and so are inputs without a picture, such as texts.
  for (const { id, imageUrl, path = '' } of Array.isArray(input) ? input.filter(isRecord) : [])
    if (imageUrl) pictures.set(id, await read(`${path}${imageUrl}`))
  // `drawNode` fills `families` as it goes, so the parts must be made before the page asks for the
  // fonts. Later nodes lie over earlier ones.
  const parts = (Array.isArray(nodes) ? nodes.filter(isRecord) : []).map(node =>
    drawNode(String(node.className), isRecord(node.attrs) ? node.attrs : {}, { families, pictures }),
  )
  const page = `<div xmlns="http://www.w3.org/1999/xhtml"><style>${[...families].map(embedFont).join('')}
div{position:absolute;transform-origin:0 0;box-sizing:border-box}</style>${parts.join('')}</div>`
  return Buffer.from(
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}"><rect width="100%" height="100%" fill="#fff"/><foreignObject width="100%" height="100%">${page}</foreignObject></svg>`,
  )
}

type Found = { families: Set<string>; pictures: Map<unknown, string> }

function drawNode(className: string, attrs: Record<string, unknown>, { families, pictures }: Found): string {
  // `usual` stands in only for a missing value. One that is no number gives 0, so a font size of
  // `large` becomes 0 and not 12.
  const number = (name: string, usual = 0) => Number(attrs[name] ?? usual) || 0
  const fill = COLOUR.test(String(attrs.fill)) ? String(attrs.fill) : 'none'
  const box = [
    `left:${number('x')}px;top:${number('y')}px;width:${number('width')}px`,
    `transform:rotate(${number('rotation')}deg);opacity:${number('opacity', 1)}`,
  ]
  if (className === 'Text') {
    const family = FAMILY.test(String(attrs.fontFamily)) ? String(attrs.fontFamily) : 'Inter'
    families.add(family)
    const align = ['center', 'right'].includes(String(attrs.align)) ? attrs.align : 'left'
    // Takes the first weight it finds: `italic 500` gives 500, `bold` stays as it is, and `normal`
    // falls back to 400.
    const weight = /\d00|bold/.exec(String(attrs.fontStyle))?.[0] ?? 400
    const style = `font:${weight} ${number('fontSize', 12)}px/1.2 '${family}',system-ui;text-align:${align};color:${fill}`
    return `<div style="${box.join(';')};${style};white-space:pre-wrap">${escapeText(String(attrs.text ?? ''))}</div>`
  }
  // Added only after the text branch, so a text box has no fixed height and grows with its lines.
  box.push(`height:${number('height')}px`)
  // The node's id must equal the id of an input. An image without a loaded picture shows its fill
  // instead.
  const picture = attrs.name === 'image' ? pictures.get(attrs.id) : undefined
  box.push(picture ? `background:url(${picture}) center/cover` : `background:${fill}`)
  if (className === 'VEllipse') box.push('border-radius:50%')
  else if (OUTLINES[className]) box.push(`clip-path:polygon(${OUTLINES[className]})`)
  else box.push(`border-radius:${number('cornerRadius')}px`)
  // The style sheet sets `border-box`, so the border is drawn inward and the box keeps its size.
  if (attrs.strokeEnabled === true && COLOUR.test(String(attrs.stroke)))
    box.push(`border:${number('strokeWidth')}px solid ${attrs.stroke}`)
  return `<div style="${box.join(';')}"></div>`
}

/** A picture may not fetch anything: its letters come with it. */
function embedFont(family: string): string {
  const name = family.toLowerCase().replaceAll(' ', '-')
  const faces = [400, 700].map(weight => {
    // `Open Sans` is looked up as `open-sans/files/open-sans-latin-400-normal.woff2`. A weight
    // without a file adds no face, and the text can still fall back to `system-ui`.
    const file = join(FONTS, name, `files/${name}-latin-${weight}-normal.woff2`)
    if (!existsSync(file)) return ''
    const data = readFileSync(file).toString('base64')
    return `@font-face{font-family:'${family}';font-weight:${weight};src:url(data:font/woff2;base64,${data})}`
  })
  return faces.join('')
}
