import { toPng } from 'html-to-image'

const DEFAULT_SCALE = 3

/** Draws a part of the page as a PNG picture, `scale` times as large as it is shown. */
export const nodeToPngDataUrl = (node: HTMLElement, scale = DEFAULT_SCALE): Promise<string> =>
  toPng(node, { pixelRatio: scale })
