/*
 * Builds a labelled list of audio templates.
 */
import { audioTemplateApi } from '#/foundation/api/audioTemplateApi'
import type { AudioTemplate } from '#/foundation/api/records/forms'
import { createLabelledList } from './createLabelledList'

const SOUND_LABELS = 6

/** Music for films, by label. */
export const createSoundList = () =>
  createLabelledList<AudioTemplate>({
    labelRelationType: SOUND_LABELS,
    // `pageSize` and `source` are left out, so the page size of `createLabelledList` has no effect
    // on this list.
    request: ({ labelId, lastValue }) => audioTemplateApi.getAudioTemplateList({ labelId, lastValue }),
  })

export type SoundList = ReturnType<typeof createSoundList>
