/*
 * Gives the fields of a form item what they need to take in files: the app's id, the files on
 * their way, and two functions that hand a film or a picture to the open draft.
 */
import { changeFilm } from '#/domain/build/form/changeFilm'
import { changePicture } from '#/domain/build/form/changePicture'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { type UploadAnswer, uploadFile } from '#/foundation/net/uploadFile'
import type { ItemFiles } from './ItemProps'

/** The files of the form app that is open around the view. */
export function useItemFiles(): ItemFiles {
  const draft = useFormDraft()
  const appId = useFormDraft(({ app }) => app.id)
  const coming = useFormDraft(state => state.coming)
  return {
    appId,
    coming,
    takeFilm: (item, film) => changeFilm(draft, item, film),
    async takePicture(id, picture) {
      // A picture that isn't a `File` is stored already, so its `store` answers with the same name
      // and path and nothing is uploaded.
      if (!(picture instanceof File)) {
        const { filename, path } = picture
        const address = appFormAssetUrl(appId, filename, path) ?? ''
        await changePicture(draft, id, { address, store: async () => ({ filename, path }) })
        return undefined
      }
      let answer: UploadAnswer | undefined
      const address = URL.createObjectURL(picture)
      async function store() {
        answer = await uploadFile(picture as File, appId)
        return answer.file
      }
      await changePicture(draft, id, { address, store })
      // The local address takes up memory until it is revoked, which has to wait until
      // `changePicture` is through with it.
      URL.revokeObjectURL(address)
      return answer
    },
  }
}
