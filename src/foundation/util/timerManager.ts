/*
 * Keeps one running timer per key and tells listeners when timers come or go and when a key's
 * time-out passes. A timer ticks on its own from construction, while the manager sets and replaces
 * its time-out. A passed time-out only announces the key: the timer stays in the map and ticks
 * until it is removed or cleared.
 */
import { SimpleEmitter } from '#/foundation/events/SimpleEmitter'

const TICK_MS = 100

type TimerHandle = ReturnType<typeof setTimeout>

export class Timer {
  readonly beginTime = Date.now()
  current = this.beginTime
  private readonly emitter = new SimpleEmitter<{ change: undefined }>()
  private timeout: TimerHandle | undefined
  private readonly interval = setInterval(() => {
    this.current = Date.now()
    this.emitter.emit('change')
  }, TICK_MS)

  /** Milliseconds between the start and the last tick. */
  getCurrent(): number {
    // Moves in steps of the tick, so at 250 ms it still gives 200.
    return this.current - this.beginTime
  }

  addChangeListener(listener: () => void): void {
    this.emitter.on('change', listener)
  }

  removeChangeListener(listener: () => void): void {
    this.emitter.off('change', listener)
  }

  setTimeoutID(timeout: TimerHandle): void {
    this.timeout = timeout
  }

  stopInterval(): void {
    clearInterval(this.interval)
  }

  stopTimeout(): void {
    clearTimeout(this.timeout)
  }

  clear(): void {
    this.stopInterval()
    this.stopTimeout()
  }
}

/** Says how long each job has been running and which ones run too long; what that means is up to the job's owner. */
class TimerManager {
  readonly timers = new Map<string, Timer>()
  private readonly emitter = new SimpleEmitter<{ change: undefined; timeout: string }>()

  /** Gives the timer of the key. A new time-out takes the place of the pending one. */
  startTimer(key: string, timeoutMs?: number): Timer {
    let timer = this.timers.get(key)
    // A known key keeps its timer and start time, so a restart doesn't reset the elapsed time or
    // emit a change.
    if (!timer) {
      timer = new Timer()
      this.timers.set(key, timer)
      this.emitter.emit('change')
    }
    if (timeoutMs !== undefined) {
      // Without this the earlier time-out would still fire and announce the key too soon.
      timer.stopTimeout()
      timer.setTimeoutID(setTimeout(() => this.triggerTimeout(key), timeoutMs))
    }
    return timer
  }

  triggerTimeout(key: string): void {
    this.emitter.emit('timeout', key)
  }

  getTimer(key: string): Timer | undefined {
    return this.timers.get(key)
  }

  removeTimer(key: string): void {
    // Has to stop the timer before the map forgets it, or its interval would run on.
    this.timers.get(key)?.clear()
    this.timers.delete(key)
    this.emitter.emit('change')
  }

  clear(): void {
    // Unlike removeTimer, this emits no change, and listeners stay registered.
    for (const timer of this.timers.values()) timer.clear()
    this.timers.clear()
  }

  addTimeoutListener(listener: (key: string) => void): void {
    this.emitter.on('timeout', listener)
  }

  removeTimeoutListener(listener: (key: string) => void): void {
    this.emitter.off('timeout', listener)
  }

  addChangeListener(listener: () => void): void {
    this.emitter.on('change', listener)
  }

  removeChangeListener(listener: () => void): void {
    this.emitter.off('change', listener)
  }
}

export const timerManager = new TimerManager()
