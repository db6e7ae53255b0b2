import type { Id, Ms, Path } from '#/foundation/api/records/common'
import type { NodeResult } from '#/foundation/api/records/tasks'
import type { FlowVertex } from '#/foundation/api/records/workflows'

// A run of a workflow, as plain data: it goes on where it was when the platform starts again.

/** What comes out of a port. `shows` names in English what a picture of a written text should have in it. */
export type Given = { text: string; shows?: string } | { file: Path }

export type Failure = { code: number; msg: string }

/** A node at work, as it was when the run began. */
export type Step = {
  id: string
  isFinal: boolean
  node: Omit<FlowVertex, 'id' | 'isFinal' | 'extra'>
  /** The ports that are linked, and whose output reaches them. */
  feeds: { port: string; from: string; output: string }[]
  seconds: number
  state: 'waiting' | 'running' | 'done' | 'failed'
  startDate?: Ms
  failure?: Failure
  texts?: NodeResult['llmResp']
  imageId?: Id
}

export type Flow = {
  seed: number
  /** The language of whoever runs it, such as "pt-BR". */
  reader: string
  /** In an order in which each comes after all that feed it. */
  steps: Step[]
  /** By output port: first the answers of whoever runs it, then the results. */
  given: Record<string, Given>
}

export const isSettled = ({ state }: Step) => state === 'done' || state === 'failed'

/** What has arrived at a node, by its own ports. */
export function listArrived({ given }: Flow, { feeds }: Step): Map<string, Given> {
  return new Map(feeds.flatMap(({ port, output }) => (given[output] ? [[port, given[output]]] : [])))
}
