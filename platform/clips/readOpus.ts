const PAGE_HEADER = 27
const FULL = 255

/** The packets of a packed tune (Ogg): first what describes it, then 20 ms of sound in each. */
export function readOpus(file: Buffer): { head: Buffer; packets: Buffer[] } {
  const packets: Buffer[] = []
  let parts: Buffer[] = []
  for (let at = 0; at < file.length; ) {
    const count = file[at + PAGE_HEADER - 1]
    const lengths = file.subarray(at + PAGE_HEADER, at + PAGE_HEADER + count)
    at += PAGE_HEADER + count
    for (const length of lengths) {
      parts.push(file.subarray(at, at + length))
      at += length
      if (length === FULL) continue
      packets.push(Buffer.concat(parts))
      parts = []
    }
  }
  const [head, , ...sound] = packets
  return { head, packets: sound }
}
