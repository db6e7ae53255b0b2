/*
 * Lays out an invoice from top to bottom on a single page: logo, payment, seller and buyer, table,
 * sums. Fixed English words go straight to the page, while names and other values that may be in
 * any script pass through `write`, which falls back to a picture of the text. The table can grow
 * with the description, so it reports its lower edge and the sums are placed from there. Drawing
 * steps are awaited one by one and therefore reach the page in the order written here.
 */
import type { InvoiceData } from '#/foundation/api/records/developers'
import { brandResources } from '#/foundation/config/brandResources'
import { settings } from '#/foundation/config/settings'
import { canvasToBlob, drawImage, loadImage } from '#/foundation/media/drawImage'
import { SERVER_ZONE } from '#/foundation/util/serverText'
import { isLatin, PdfPage, type PdfPicture } from './PdfPage'

const LOGO_MM = { width: 31, height: 13 }
/**
 * In CSS an inch has 96 pixels.
 */
const MM_PER_PX = 25.4 / 96
/** Pixels for each one that is shown, so that pictures of words are sharp on paper. */
const SHARPNESS = 3

const HEAD_COLOR = '0.514 0.439 1'
const WHITE = '1 1 1'
const LEFT = 15
const RIGHT = 195
const TABLE_TOP = 100
const ROW_MM = 10
const LINE_MM = 5
/**
 * `x` is the left border of a column in millimetres; its text starts 3 mm further in. The
 * description's place in this list is relied on in `drawTable`.
 */
const COLUMNS = [
  { title: 'No.', x: 15 },
  { title: 'Description', x: 30 },
  { title: 'Quantity', x: 110 },
  { title: 'Unit pricing', x: 135 },
  { title: 'Total', x: 167 },
]
/** So many letters of a description fit into its column. */
const DESCRIPTION_LETTERS = 40

/**
 * The size must be that of the picture in the blob: it goes into the PDF as given and is not read
 * from the JPEG.
 */
async function readJpeg(blob: Blob, width: number, height: number): Promise<PdfPicture> {
  return { bytes: new Uint8Array(await blob.arrayBuffer()), width, height }
}

async function drawLogo(page: PdfPage): Promise<void> {
  const image = await loadImage(`data:image/svg+xml,${encodeURIComponent(brandResources.svg.Vavuze_Logo)}`)
  // The smaller ratio keeps the proportions within the box. An image of 200 by 50 gets 0.155 and
  // is placed at 31 by 7.75 mm.
  const scale = Math.min(LOGO_MM.width / image.width, LOGO_MM.height / image.height)
  const [width, height] = [image.width * scale, image.height * scale]
  // A width of 31 mm is about 117 pixels on a screen and 351 here.
  const pixels = [width, height].map(mm => Math.round((mm / MM_PER_PX) * SHARPNESS))
  const blob = await drawImage(image, pixels[0], pixels[1], 'image/jpeg', 0.95)
  page.place(await readJpeg(blob, pixels[0], pixels[1]), LEFT, 10, width, height)
}

/** Words in any script. What the file's own font lacks is drawn with those of the device. */
async function write(page: PdfPage, text: string, x: number, y: number, size: number): Promise<void> {
  if (isLatin(text)) return page.write(text, x, y, size)
  const canvas = document.createElement('canvas')
  const context = canvas.getContext('2d')
  if (!context) throw new Error('No canvas to write on')
  // Points to CSS pixels: size 12 becomes 16.
  const letterPx = (size / 72) * 96
  const font = `${letterPx * SHARPNESS}px sans-serif`
  context.font = font
  canvas.width = Math.ceil(context.measureText(text).width) + SHARPNESS
  canvas.height = Math.ceil(letterPx * SHARPNESS * 1.5)
  // JPEG has no transparency, so without a white ground the empty canvas would turn black.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  // A new size has reset it.
  context.font = font
  context.fillStyle = '#000'
  // Measured from the picture's upper edge. The canvas is 1.5 letters high, which leaves 0.4 below
  // the line for descenders.
  const baseline = letterPx * 1.1
  context.fillText(text, 0, baseline * SHARPNESS)
  const picture = await readJpeg(await canvasToBlob(canvas, 'image/jpeg', 1), canvas.width, canvas.height)
  const [width, height] = [canvas.width, canvas.height].map(px => (px / SHARPNESS) * MM_PER_PX)
  // A long name grows smaller rather than off the page.
  const fit = Math.min(1, (RIGHT - x) / width)
  // Raised by the scaled baseline so that the letters stand on `y`, just as those of `page.write`
  // do. At x = 140 there are 55 mm of room, so a picture 110 mm wide is halved in both directions.
  page.place(picture, x, y - baseline * MM_PER_PX * fit, width * fit, height * fit)
}

/**
 * Fills each line with as many words as fit before starting another. A single word that is too
 * long is not cut but keeps a line to itself, and an empty text gives one empty line, so there is
 * always at least one.
 */
function breakLines(text: string): string[] {
  const lines = ['']
  for (const word of text.split(' ')) {
    const line = `${lines[lines.length - 1]} ${word}`.trim()
    if (line.length <= DESCRIPTION_LETTERS || lines[lines.length - 1] === '') lines[lines.length - 1] = line
    else lines.push(word)
  }
  return lines
}

/** One thing was bought, so there is one row. Answers where the table ends. */
async function drawTable(page: PdfPage, description: string, amount: string): Promise<number> {
  const lines = breakLines(description)
  const middle = TABLE_TOP + ROW_MM
  // One line of description ends the table at 120 mm, three lines at 130.
  const bottom = middle + ROW_MM + (lines.length - 1) * LINE_MM
  page.fill(LEFT, TABLE_TOP, RIGHT - LEFT, ROW_MM, HEAD_COLOR)
  for (const { title, x } of COLUMNS) page.write(title, x + 3, TABLE_TOP + 6.5, 10, WHITE)
  // The description's cell stays empty here, because its lines are written one below the other in
  // the loop that follows.
  const cells = ['1', '', '1', amount, amount]
  for (const [index, { x }] of COLUMNS.entries()) page.write(cells[index], x + 3, middle + 6.5, 10)
  for (const [index, line] of lines.entries()) {
    await write(page, line, COLUMNS[1].x + 3, middle + 6.5 + index * LINE_MM, 10)
  }
  // Drawn after the coloured head, which would otherwise cover parts of the lines.
  for (const y of [TABLE_TOP, middle, bottom]) page.line(LEFT, y, RIGHT, y)
  for (const x of [...COLUMNS.map(column => column.x), RIGHT]) page.line(x, TABLE_TOP, x, bottom)
  return bottom
}

/** An invoice as a PDF file of one page. It is in English for everybody. */
export async function drawInvoice(invoice: InvoiceData): Promise<Blob> {
  const { paidDate, paidMethod, paidAmount, paidUnit, buyer, description } = invoice
  // The amount comes in hundredths: 1999 is written as 19.99.
  const amount = String(paidAmount / 100)
  const sum = `${paidUnit.toUpperCase()} ${amount}`
  const page = new PdfPage()

  await drawLogo(page)
  page.write('INVOICE', 170, 15, 12)
  // Only a date with a time of day, recognised by its colon, needs a zone.
  const zone = paidDate.includes(':') ? ` (${SERVER_ZONE})` : ''
  page.write(`Payment date: ${paidDate}${zone}`, LEFT, 30, 10)
  await write(page, `Payment type: ${paidMethod}`, LEFT, 38, 10)
  page.write(`Amount due: ${sum}`, LEFT, 46, 10)
  page.line(LEFT, 50, RIGHT, 50)

  page.write('Seller', LEFT, 60, 11)
  // The setting holds the seller's lines separated by "|". They are 8 mm apart, so four of them
  // end at 92 mm, above the table at 100.
  for (const [index, line] of settings.invoiceSeller.split('|').entries()) {
    await write(page, line, LEFT, 68 + index * 8, 11)
  }
  page.write('Buyer', 140, 60, 11)
  await write(page, buyer, 140, 68, 11)

  const end = await drawTable(page, description, amount)
  page.write(`Total: ${sum}`, 140, end + 10, 12)
  page.write(`Amount due: ${sum}`, 140, end + 20, 12)
  return page.toBlob()
}
