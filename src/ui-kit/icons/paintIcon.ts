interface IconPaint {
  /** Added to every id, so that two copies on one page keep their own gradients and masks. */
  idSuffix: string
  fillColor?: string
  strokeColor?: string
}

const quote = (value: string) => value.replaceAll('"', '&quot;')

export function paintIcon(svg: string, { idSuffix, fillColor, strokeColor }: IconPaint): string {
  // In a text that keeps its lines, the end of the file would be one.
  let painted = svg.trimEnd()
  // Most icons have no ids, and lists draw many icons.
  const ids = svg.includes(' id="') ? [...svg.matchAll(/\sid="([^"]+)"/g)].map(match => match[1]) : []
  for (const id of new Set(ids)) {
    painted = painted
      .replaceAll(` id="${id}"`, ` id="${id}_${idSuffix}"`)
      .replaceAll(`url(#${id})`, `url(#${id}_${idSuffix})`)
  }
  if (fillColor) painted = painted.replaceAll('fill="currentColor"', () => `fill="${quote(fillColor)}"`)
  if (strokeColor) painted = painted.replaceAll('stroke="white"', () => `stroke="${quote(strokeColor)}"`)
  return painted
}
