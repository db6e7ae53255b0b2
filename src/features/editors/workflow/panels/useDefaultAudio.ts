import { audioTemplateApi } from '#/foundation/api/audioTemplateApi'
import { useReply } from '#/foundation/api/useReply'

/** The music that a film begins with, once its creator wants some. */
export const useDefaultAudio = () =>
  useReply('the first music of the library', () => audioTemplateApi.getAudioTemplateList({})).data?.list[0]
