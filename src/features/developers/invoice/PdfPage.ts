/**
 * Writes a one-page PDF without a library. The drawing methods turn millimetres into content
 * operators and append them to one list, so what is drawn later lies over what came before.
 * Pictures are also collected separately, because each becomes an object of its own. `toBlob` puts
 * the objects in a fixed order and `writeFile` turns them into bytes while noting where each one
 * starts.
 */
const POINTS_PER_MM = 72 / 25.4
const WIDTH_MM = 210
const HEIGHT_MM = 297

/** A JPEG file and its size in pixels. */
export type PdfPicture = { bytes: Uint8Array; width: number; height: number }

/** What the standard fonts can write. */
export const isLatin = (text: string) => /^[ -~\u00a0-\u00ff]*$/.test(text)

/**
 * One byte for each letter. Codes above 255 would be cut to their lowest eight bits and come out
 * as other letters, so text has to pass `isLatin` first.
 */
const toBytes = (text: string) => Uint8Array.from(text, letter => letter.charCodeAt(0))
/**
 * An inch is 25.4 mm or 72 points: the width of 210 mm becomes "595.28".
 */
const points = (mm: number) => (mm * POINTS_PER_MM).toFixed(2)
/** The format counts from the lower edge. */
const fromBottom = (y: number) => points(HEIGHT_MM - y)

/** One A4 page. Places are millimetres from its upper left corner. */
export class PdfPage {
  private readonly steps: string[] = []
  private readonly pictures: PdfPicture[] = []

  /** Latin letters only; `y` is the line they stand on. */
  write(text: string, x: number, y: number, size: number, color = '0 0 0'): void {
    // Brackets delimit a string in the format and the backslash escapes, so an unescaped one in a
    // name could end the text early or garble it.
    const escaped = text.replace(/[\\()]/g, '\\$&')
    // The fill colour outlasts a step, so each text sets its own; otherwise it would take that of
    // the last `fill`.
    this.steps.push(`BT ${color} rg /F1 ${size} Tf ${points(x)} ${fromBottom(y)} Td (${escaped}) Tj ET`)
  }

  line(x1: number, y1: number, x2: number, y2: number): void {
    this.steps.push(`0.5 w ${points(x1)} ${fromBottom(y1)} m ${points(x2)} ${fromBottom(y2)} l S`)
  }

  fill(x: number, y: number, width: number, height: number, color: string): void {
    // A rectangle starts at its lower left corner, hence `y + height`. A box at 100 mm that is 10
    // mm high starts 187 mm from the bottom, at "530.08".
    const box = [points(x), fromBottom(y + height), points(width), points(height)]
    this.steps.push(`${color} rg ${box.join(' ')} re f`)
  }

  place(picture: PdfPicture, x: number, y: number, width: number, height: number): void {
    // `push` answers the new length, so the first picture is P1. `toBlob` builds the same names
    // from the index, and the two must agree.
    const name = `P${this.pictures.push(picture)}`
    // An image fills a unit square, which this matrix stretches to the wanted size and moves into
    // place. `q` and `Q` around it keep the matrix from affecting later steps.
    const place = [points(width), 0, 0, points(height), points(x), fromBottom(y + height)]
    this.steps.push(`q ${place.join(' ')} cm /${name} Do Q`)
  }

  toBlob(): Blob {
    // Objects are numbered by their position in the list below, from 1. Five come before the
    // pictures; another one added there shifts this number, and the references such as `4 0 R`
    // depend on the order too.
    const FIRST_PICTURE = 6
    const names = this.pictures.map((_, index) => `/P${index + 1} ${FIRST_PICTURE + index} 0 R`)
    const size = `${points(WIDTH_MM)} ${points(HEIGHT_MM)}`
    const objects: [head: string, stream?: Uint8Array][] = [
      ['/Type /Catalog /Pages 2 0 R'],
      ['/Type /Pages /Kids [3 0 R] /Count 1'],
      [
        `/Type /Page /Parent 2 0 R /MediaBox [0 0 ${size}] /Contents 4 0 R ` +
          `/Resources << /Font << /F1 5 0 R >> /XObject << ${names.join(' ')} >> >>`,
      ],
      ['', toBytes(this.steps.join('\n'))],
      ['/Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding'],
      ...this.pictures.map(({ bytes, width, height }): [string, Uint8Array] => [
        `/Type /XObject /Subtype /Image /Width ${width} /Height ${height} ` +
          '/ColorSpace /DeviceRGB /BitsPerComponent 8 /Filter /DCTDecode',
        bytes,
      ]),
    ]
    return writeFile(objects)
  }
}

/** The objects one after the other, then the table that says where each begins. */
function writeFile(objects: [head: string, stream?: Uint8Array][]): Blob {
  const parts: Uint8Array[] = []
  let length = 0
  const add = (part: string | Uint8Array) => {
    const bytes = typeof part === 'string' ? toBytes(part) : part
    parts.push(bytes)
    length += bytes.length
  }

  add('%PDF-1.4\n')
  const places = objects.map(([head, stream], index) => {
    // Taken before anything of the object is added, so it points at the object's number. It counts
    // bytes, not letters.
    const place = length
    add(`${index + 1} 0 obj\n<< ${head}${stream ? ` /Length ${stream.length}` : ''} >>\n`)
    if (stream) {
      add('stream\n')
      add(stream)
      add('\nendstream\n')
    }
    add('endobj\n')
    return place
  })
  const start = length
  // The format wants rows of exactly 20 bytes, which is why the offset has ten digits and a space
  // stands before the line break.
  const rows = places.map(place => `${String(place).padStart(10, '0')} 00000 n \n`)
  // One more than the objects, because the table begins with the free entry for number 0.
  add(`xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${rows.join('')}`)
  add(`trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${start}\n%%EOF\n`)
  return new Blob(parts as Uint8Array<ArrayBuffer>[], { type: 'application/pdf' })
}
