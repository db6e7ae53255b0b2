/*
 * Pages through audio templates with createLibrary, asking the recent list on the recent tab and
 * the template list elsewhere. Both get the query unchanged, cursor included.
 */
import { audioTemplateApi } from '#/foundation/api/audioTemplateApi'
import type { AudioTemplate } from '#/foundation/api/records/forms'
import { createLibrary, RECENT_TAB } from './createLibrary'

const SOUND_LABELS = 6

/** Music for films, and what the creator has used. */
export const createAudioLibrary = () =>
  createLibrary<AudioTemplate>({
    labelRelationType: SOUND_LABELS,
    filters: {},
    request: query =>
      query.labelId === RECENT_TAB
        ? audioTemplateApi.getRecentAudios(query)
        : audioTemplateApi.getAudioTemplateList(query),
  })
