import { QueuedEmitter } from '#/foundation/events/QueuedEmitter'

/** Tells a page, by its name, that it has been opened; one that mounts afterwards still hears it. */
export const pageSwitchEmitter = new QueuedEmitter<Record<string, void>>()
