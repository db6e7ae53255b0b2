import sharp from 'sharp'

/** What a drawn picture knows about itself: the words it was drawn from, and where its figure stands. */
type Notes = {
  words: string
  /** A small PNG in base64, white where the figure is. */
  outline?: string
  /** Boxes (x, y, width, height) in which its faces lie, where somebody wanted to know. */
  faces?: number[][]
}

const SOLID = 150
// A figure that fills the whole picture has no outline.
const MOST_LIGHT = 250

/**
 * Notes travel in the description field of a picture. With them the studio cuts figures out exactly, and a run knows
 * whom it was given, as trained models would.
 */
export function writeNotes(notes: Notes): string {
  return `notes:${Buffer.from(JSON.stringify(notes)).toString('base64')}`
}

export async function readNotes(picture: Buffer): Promise<Notes | undefined> {
  const { exif } = await sharp(picture).metadata()
  const [, text] = /notes:([\w+/=]+)/.exec(exif?.toString('latin1') ?? '') ?? []
  if (!text) return undefined
  try {
    const notes: Partial<Notes> = JSON.parse(Buffer.from(text, 'base64').toString())
    const { words, outline, faces } = notes
    if (typeof words !== 'string') return undefined
    const areBoxes =
      Array.isArray(faces) && faces.every(box => Array.isArray(box) && box.every(Number.isFinite))
    return { words, outline, ...(areBoxes ? { faces } : {}) }
  } catch {
    // Anybody can upload a picture with such a description.
    return undefined
  }
}

export async function traceOutline(figure: Buffer): Promise<string | undefined> {
  const outline = await sharp(figure)
    .ensureAlpha()
    .extractChannel('alpha')
    .threshold(SOLID)
    .png({ palette: true, colours: 2, compressionLevel: 9 })
    .toBuffer()
  const { channels } = await sharp(outline).stats()
  const light = channels[0]?.mean ?? 0
  return light > 0 && light < MOST_LIGHT ? outline.toString('base64') : undefined
}
