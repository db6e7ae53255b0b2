type Listener<Payload> = {
  (payload: Payload): void
  /** Whom a listener for a single call stands for. */
  original?: unknown
}

/** A channel of a module's own: event names with the payload each of them carries. */
export class SimpleEmitter<Events extends object> {
  private readonly listeners = new Map<keyof Events, Listener<never>[]>()

  /** Adds the listener and returns the function that removes it. */
  on<Name extends keyof Events>(event: Name, listener: Listener<Events[Name]>): () => void {
    this.listeners.set(event, [...this.listenersOf(event), listener])
    return () => this.off(event, listener)
  }

  once<Name extends keyof Events>(event: Name, listener: Listener<Events[Name]>): () => void {
    const callOnce: Listener<Events[Name]> = payload => {
      this.off(event, callOnce)
      listener(payload)
    }
    callOnce.original = listener
    return this.on(event, callOnce)
  }

  off<Name extends keyof Events>(event: Name, listener: Listener<Events[Name]>): void {
    this.listeners.set(
      event,
      this.listenersOf(event).filter(each => each !== listener && each.original !== listener),
    )
  }

  emit<Name extends keyof Events>(event: Name, ...payload: PayloadArguments<Events[Name]>): void {
    for (const listener of this.listenersOf(event)) listener(payload[0] as Events[Name])
  }

  protected listenersOf<Name extends keyof Events>(event: Name): Listener<Events[Name]>[] {
    return (this.listeners.get(event) ?? []) as Listener<Events[Name]>[]
  }
}

/** Events without payload are emitted without a second argument. */
type PayloadArguments<Payload> = [Payload] extends [undefined] ? [] : [payload: Payload]

/** Through a hub, features tell each other what has happened. Each event stands on the console too. */
export class EventHub<Events extends object> extends SimpleEmitter<Events> {
  override emit<Name extends keyof Events>(event: Name, ...payload: PayloadArguments<Events[Name]>): void {
    console.debug('[event]', event, ...payload)
    super.emit(event, ...payload)
  }
}

/** Keeps what is emitted while nobody listens and hands it to the first listener that comes. */
export class QueuedEmitter<Events extends object> extends SimpleEmitter<Events> {
  private readonly queues = new Map<keyof Events, unknown[]>()

  override on<Name extends keyof Events>(event: Name, listener: (payload: Events[Name]) => void): () => void {
    const queued = this.queues.get(event) ?? []
    this.queues.delete(event)
    for (const payload of queued) listener(payload as Events[Name])
    return super.on(event, listener)
  }

  override emit<Name extends keyof Events>(event: Name, ...payload: PayloadArguments<Events[Name]>): void {
    if (this.listenersOf(event).length === 0) {
      this.queues.set(event, [...(this.queues.get(event) ?? []), payload[0]])
      return
    }
    super.emit(event, ...payload)
  }
}
