const UTC_8_MS = 8 * 3_600_000

/** The wall clock of Asia/Shanghai, which has no summer time, as "YYYY-MM-DD HH:mm:ss". */
export function chinaTimeText(time = Date.now()): string {
  return new Date(time + UTC_8_MS).toISOString().slice(0, 19).replace('T', ' ')
}
