import { type PayloadArguments, SimpleEmitter } from './SimpleEmitter'

/** Through a hub, features tell each other what has happened. Each event stands on the console too. */
export class EventHub<Events extends object> extends SimpleEmitter<Events> {
  override emit<Name extends keyof Events>(event: Name, ...payload: PayloadArguments<Events[Name]>): void {
    console.debug('[event]', event, ...payload)
    super.emit(event, ...payload)
  }
}
