import { HOUR_MS } from '#/foundation/util/spans'

/** The server writes wall-clock times of Asia/Shanghai, which knows no summer time. */
const SERVER_OFFSET_MS = 8 * HOUR_MS
/** Stands beside its times where they aren't turned into those of the device. */
export const SERVER_ZONE = 'UTC+8'

/** A moment as the server writes it: "YYYY-MM-DD HH:mm:ss". */
export function serverText(time = Date.now()): string {
  return new Date(time + SERVER_OFFSET_MS).toISOString().slice(0, 19).replace('T', ' ')
}
