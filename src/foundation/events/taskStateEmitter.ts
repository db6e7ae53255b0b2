/*
 * Creates one shared emitter whose five event names each carry a `Task`.
 */
import type { Task } from '#/foundation/api/records/tasks'
import { SimpleEmitter } from './SimpleEmitter'

export const taskStateEmitter = new SimpleEmitter<
  Record<'create' | 'delete' | 'turn_running' | 'turn_success' | 'turn_failure', Task>
>()
