/**
 * Builds an .xlsx file in memory without a library. `createSpreadsheet` writes the rows as sheet
 * XML and adds the fixed parts that point to it, and `pack` joins them all into a zip archive,
 * with a CRC-32 from `checksum` for each part.
 */
type Cell = string | number

/**
 * The CRC-32 remainder of each possible byte, worked out bit by bit once so that `checksum` needs
 * one lookup per byte. `>>> 0` keeps the entries unsigned.
 */
const CRC_TABLE = Array.from({ length: 256 }, (_, byte) => {
  let value = byte
  for (let bit = 0; bit < 8; bit++) value = value & 1 ? (value >>> 1) ^ 0xedb88320 : value >>> 1
  return value >>> 0
})
const MAIN = 'http://schemas.openxmlformats.org/spreadsheetml/2006/main'
const RELATIONS = 'http://schemas.openxmlformats.org/package/2006/relationships'
const OFFICE = 'http://schemas.openxmlformats.org/officeDocument/2006/relationships'
const TYPE = 'application/vnd.openxmlformats-officedocument.spreadsheetml'

/** A workbook (.xlsx) with one sheet. */
export function createSpreadsheet(rows: Cell[][]): Buffer {
  // Texts stand inline in their cells, so the workbook needs no shared string table. Numbers stay
  // numbers.
  const cell = (value: Cell) =>
    typeof value === 'number'
      ? `<c><v>${value}</v></c>`
      : `<c t="inlineStr"><is><t>${escapeText(value)}</t></is></c>`
  const sheet = rows.map(row => `<row>${row.map(cell).join('')}</row>`).join('')
  return pack({
    '[Content_Types].xml': `<Types xmlns="http://schemas.openxmlformats.org/package/2006/content-types"><Default Extension="rels" ContentType="application/vnd.openxmlformats-package.relationships+xml"/><Override PartName="/xl/workbook.xml" ContentType="${TYPE}.sheet.main+xml"/><Override PartName="/xl/sheet.xml" ContentType="${TYPE}.worksheet+xml"/></Types>`,
    '_rels/.rels': `<Relationships xmlns="${RELATIONS}"><Relationship Id="r1" Type="${OFFICE}/officeDocument" Target="xl/workbook.xml"/></Relationships>`,
    'xl/workbook.xml': `<workbook xmlns="${MAIN}" xmlns:r="${OFFICE}"><sheets><sheet name="Calls" sheetId="1" r:id="r1"/></sheets></workbook>`,
    'xl/_rels/workbook.xml.rels': `<Relationships xmlns="${RELATIONS}"><Relationship Id="r1" Type="${OFFICE}/worksheet" Target="sheet.xml"/></Relationships>`,
    'xl/sheet.xml': `<worksheet xmlns="${MAIN}"><sheetData>${sheet}</sheetData></worksheet>`,
  })
}

function escapeText(text: string): string {
  // One pass over the text, so the `&` of a new `&#60;` is not escaped again. Quotes may stay, as
  // the result stands between tags and never in an attribute.
  return text.replace(/[&<>]/g, character => `&#${character.charCodeAt(0)};`)
}

function checksum(bytes: Buffer): number {
  let value = 0xffffffff
  for (const byte of bytes) value = (value >>> 8) ^ CRC_TABLE[(value ^ byte) & 255]
  // Without `>>> 0` the result could be negative, which `writeUInt32LE` refuses with an error.
  return (value ^ 0xffffffff) >>> 0
}

/** A zip archive of uncompressed files. */
function pack(files: Record<string, string>): Buffer {
  const bodies: Buffer[] = []
  const entries: Buffer[] = []
  let offset = 0
  for (const [name, text] of Object.entries(files)) {
    const path = Buffer.from(name)
    const data = Buffer.from(`<?xml version="1.0" encoding="UTF-8"?>${text}`)
    // Version, flags, method, time, date, then checksum, sizes and the lengths of name and extra fields.
    const facts = Buffer.alloc(26)
    facts.writeUInt16LE(20, 0)
    // The date is 1 January 1980, the first that zip can express. As it is fixed, the same rows
    // give the same bytes.
    facts.writeUInt16LE(0x21, 8)
    facts.writeUInt32LE(checksum(data), 10)
    // Both sizes are equal because nothing is compressed; the method field stays 0.
    facts.writeUInt32LE(data.length, 14)
    facts.writeUInt32LE(data.length, 18)
    facts.writeUInt16LE(path.length, 22)
    const place = Buffer.alloc(14)
    // The directory entry says where the file's own header begins, so `offset` may grow only after
    // this.
    place.writeUInt32LE(offset, 10)
    const body = Buffer.concat([Buffer.from('PK\x03\x04'), facts, path, data])
    entries.push(Buffer.concat([Buffer.from('PK\x01\x02\x14\x00', 'latin1'), facts, place, path]))
    bodies.push(body)
    offset += body.length
  }
  const directory = Buffer.concat(entries)
  const end = Buffer.alloc(22)
  end.write('PK\x05\x06', 'latin1')
  end.writeUInt16LE(entries.length, 8)
  end.writeUInt16LE(entries.length, 10)
  end.writeUInt32LE(directory.length, 12)
  // After the loop `offset` is the length of all bodies, which is where the directory starts.
  end.writeUInt32LE(offset, 16)
  return Buffer.concat([...bodies, directory, end])
}
