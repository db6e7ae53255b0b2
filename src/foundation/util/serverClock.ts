let lead: number | undefined

/** The server's time, as far as its answers tell: the clock of a phone may be off by hours. */
export const serverClock = {
  now: (): number => Date.now() + (lead ?? 0),

  /** `date` comes with each answer. What was asked for by GET may be an old one that the browser has kept. */
  follow(date: string | null, mayBeOld: boolean): void {
    const time = Date.parse(date ?? '')
    if (time && (lead === undefined || !mayBeOld)) lead = time - Date.now()
  },
}
