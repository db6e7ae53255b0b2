import type { ComponentType } from 'react'
import type { Result } from '#/domain/runs/model/readResult'
import { createHandle } from '#/foundation/util/createHandle'

export interface ResultToolsProps {
  /** A finished result of the user's own. */
  image: Result
  /** Takes the place of the usual way to save it. */
  onSave?: () => void
}

/** What a result's own page offers around the picture, for other places that show one. */
export const resultTools = createHandle<{
  load: () => Promise<ComponentType<ResultToolsProps>>
}>('resultTools')
