import type { Ms } from '#/foundation/api/records/common'
import { currentTime, getLead, setLead } from '../util/clock'

type Wait = { until: Ms; action: () => unknown; timer?: NodeJS.Timeout }

/** What the platform does later, by its own clock. */
export class Waits {
  private readonly waits = new Set<Wait>()

  constructor(private readonly onDone: () => void) {}

  add(ms: Ms, action: () => unknown) {
    const wait: Wait = { until: currentTime() + ms, action }
    this.waits.add(wait)
    this.start(wait)
  }

  /**
   * Moves the clock until it is ahead by `target`. What falls due on the way happens, each thing at its time; what is
   * left waits as long as before when the clock goes back.
   */
  async moveClock(target: Ms) {
    for (let next = this.findDue(target); next; next = this.findDue(target)) {
      setLead(Math.max(next.until, currentTime()) - Date.now())
      await this.run(next)
    }
    const step = Math.min(0, target - getLead())
    setLead(target)
    for (const wait of this.waits) {
      wait.until += step
      this.start(wait)
    }
  }

  clear() {
    for (const { timer } of this.waits) clearTimeout(timer)
    this.waits.clear()
  }

  private findDue(lead: Ms): Wait | undefined {
    const due = [...this.waits].filter(({ until }) => until <= Date.now() + lead)
    return due.sort((a, b) => a.until - b.until)[0]
  }

  private start(wait: Wait) {
    clearTimeout(wait.timer)
    wait.timer = setTimeout(() => this.run(wait), Math.max(0, wait.until - currentTime()))
  }

  private async run(wait: Wait) {
    clearTimeout(wait.timer)
    if (!this.waits.delete(wait)) return
    try {
      await wait.action()
    } catch (error) {
      console.error(error)
    }
    this.onDone()
  }
}
