import type { FilmItem } from '#/domain/build/form/changeFilm'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { ApplicationId } from '#/foundation/api/records/common'
import type { RecentImage } from '#/foundation/api/records/files'
import type { UploadAnswer } from '#/foundation/net/uploadFile'

/**
 * Changes the items of the form that is edited: an app's own, or that of one picture node. Cards read no store, so that
 * both editors show them. 'live' shows a gesture that is under way, the 'step' that ends it is saved.
 */
export type ChangeItems = (update: (items: FormItem[]) => FormItem[], as?: 'live' | 'step') => void

/** The files of the open app. */
export interface ItemFiles {
  appId: ApplicationId
  /** Where a file that is on its way can be seen, by the item that will hold it. */
  coming: Record<string, string>
  /** Gives an item another picture; the answer says what became of the upload. */
  takePicture: (id: FormItem['id'], picture: File | RecentImage) => Promise<UploadAnswer | undefined>
  /** The same for a film. */
  takeFilm: (item: FilmItem, film: File) => Promise<UploadAnswer | undefined>
}

export interface ItemsProps {
  items: FormItem[]
  onChange: ChangeItems
}
