/*
 * Gives the plain emitter a queue for each event: emit fills it while the event has no listener,
 * and on empties it.
 */
import { type PayloadArguments, SimpleEmitter } from './SimpleEmitter'

/** Keeps what is emitted while nobody listens and hands it to the first listener that comes. */
export class QueuedEmitter<Events extends object> extends SimpleEmitter<Events> {
  private readonly queues = new Map<keyof Events, unknown[]>()

  override on<Name extends keyof Events>(event: Name, listener: (payload: Events[Name]) => void): () => void {
    const queued = this.queues.get(event) ?? []
    this.queues.delete(event)
    // Oldest first, and before the listener is registered for later events.
    for (const payload of queued) listener(payload as Events[Name])
    return super.on(event, listener)
  }

  override emit<Name extends keyof Events>(event: Name, ...payload: PayloadArguments<Events[Name]>): void {
    // Once the last listener is removed, queuing starts again.
    if (this.listenersOf(event).length === 0) {
      // An event without payload queues undefined, which still makes one call later.
      this.queues.set(event, [...(this.queues.get(event) ?? []), payload[0]])
      return
    }
    super.emit(event, ...payload)
  }
}
