import type { ComponentType } from 'react'
import { createHandle } from '#/foundation/util/createHandle'
import type { TaskImage } from './tasks/useTaskList'

export interface ResultToolsProps {
  /** A finished result of the user's own. */
  image: TaskImage
  /** Takes the place of the usual way to save it. */
  onSave?: () => void
}

/** What a result's own page offers around the picture, for other places that show one. */
export const resultTools = createHandle<{
  load: () => Promise<ComponentType<ResultToolsProps>>
}>('resultTools')
