import { md5 } from '@noble/hashes/legacy.js'
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js'

/** A multiple of three bytes, so that the Base64 texts of the parts make up that of the file. */
const PART_BYTES = 3 * 256 * 1024

/**
 * The MD5 of a file's data URL, by which the server knows files again. Read in parts: a video would otherwise fill
 * the memory and stop the page.
 */
export async function digestFile(file: File): Promise<string> {
  const digest = md5.create().update(utf8ToBytes(`data:${file.type};base64,`))
  for (let start = 0; start < file.size; start += PART_BYTES) {
    const part = await fileToDataUrl(file.slice(start, start + PART_BYTES))
    digest.update(utf8ToBytes(part.slice(part.indexOf(',') + 1)))
  }
  return bytesToHex(digest.digest())
}

/** "data:", the file's type and its bytes in Base64. */
export function fileToDataUrl(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}

export const digestText = (text: string): string => bytesToHex(md5(utf8ToBytes(text)))
