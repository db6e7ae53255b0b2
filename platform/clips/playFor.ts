import { readOpus } from './readOpus'

const PACKETS_PER_SECOND = 50

/** A packed tune that begins again until the film is over. */
export function playFor(tune: Uint8Array, seconds: number) {
  const { head, packets } = readOpus(Buffer.from(tune))
  const count = Math.round(seconds * PACKETS_PER_SECOND)
  return { head, packets: Array.from({ length: count }, (_, index) => packets[index % packets.length]) }
}
