import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { createLiveRecords, useLiveRecord } from '#/foundation/state/liveRecords'

export type LiveTemplate = Pick<FaceSwapTemplate, 'id'> &
  Partial<Pick<FaceSwapTemplate, 'useCount' | 'generateTotal' | 'downloadTotal'>>

export const liveTemplates = createLiveRecords({ kind: 'template', getId: ({ id }: LiveTemplate) => id })

/** A template as it is now, with the runs that were started since its record came. */
export const useTemplate = <Template extends LiveTemplate | undefined>(template: Template): Template =>
  useLiveRecord(liveTemplates, template)
