import type { SizeTag } from '#/foundation/api/records/common'
import type { StoredContent, TaskRow } from '../keeping/World'
import type { Platform } from '../Platform'
import type { Written } from '../writer/write'
import type { Failure, listArrived, Step } from './Flow'

/** A node with all that has arrived at it. */
export type Work = {
  platform: Platform
  task: TaskRow
  step: Step
  arrived: ReturnType<typeof listArrived>
  seed: number
  /** The language of whoever runs it. */
  reader: string
}

/** What a node gives, or how it will fail. */
export type Made = { texts?: Written[]; picture?: Picture } | { failure: Failure }

type Picture = { content: StoredContent; creationInfo: SizeTag }
