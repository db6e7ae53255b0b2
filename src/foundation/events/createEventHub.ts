import { type PayloadArguments, SimpleEmitter } from './SimpleEmitter'

declare const payloadType: unique symbol
type Declared<Payload> = { readonly [payloadType]?: (payload: Payload) => void }
type PayloadOf<Declaration> = Declaration extends Declared<infer Payload> ? Payload : never

/** Declares the payload of an event in the table that `createEventHub` is given. */
export const payload = <Payload = undefined>(): Declared<Payload> => ({})

type Schema = Record<string, Declared<never>>
type Listener<Payload> = (payload: Payload) => void

export type EventHub<S extends Schema> = {
  [Name in keyof S & string as `emit${Name}`]: (...payload: PayloadArguments<PayloadOf<S[Name]>>) => void
} & {
  [Name in keyof S & string as `add${Name}Listener` | `remove${Name}Listener`]: (
    listener: Listener<PayloadOf<S[Name]>>,
  ) => void
} & {
  /** Takes the place of every listener of the event and is called once. */
  [Name in keyof S & string as `add${Name}OnceListener`]: (listener: Listener<PayloadOf<S[Name]>>) => void
}

/** For an event `Logout` the hub has `emitLogout`, `addLogoutListener`, `addLogoutOnceListener` and `removeLogoutListener`. */
export function createEventHub<S extends Schema>(schema: S): EventHub<S> {
  const members = Object.keys(schema).map(name => {
    let emitter = new SimpleEmitter<{ event: unknown }>()
    return {
      [`emit${name}`]: (value?: unknown) => {
        console.debug('[事件📢]', name, value)
        emitter.emit('event', value)
      },
      [`add${name}Listener`]: (listener: Listener<unknown>) => {
        emitter.on('event', listener)
      },
      [`add${name}OnceListener`]: (listener: Listener<unknown>) => {
        emitter = new SimpleEmitter()
        emitter.once('event', listener)
      },
      [`remove${name}Listener`]: (listener: Listener<unknown>) => emitter.off('event', listener),
    }
  })
  return Object.assign({}, ...members) as EventHub<S>
}
