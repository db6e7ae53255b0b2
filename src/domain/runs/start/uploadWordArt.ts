import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import type { ApplicationId, FileName } from '#/foundation/api/records/common'
import { LEGACY_SIZE_PRESETS } from '#/foundation/config/formConstants'
import { uploadApi } from '#/foundation/net/uploadApi'
import { UPLOAD_TYPE } from '#/foundation/net/uploadTypes'

/** Draws the form's word art for this very run and answers its file; nothing for forms without. Fails without a picture. */
export async function uploadWordArt(items: FormItem[], appId: ApplicationId): Promise<FileName | undefined> {
  const wordArt = findItem(items, 'wordArt')
  if (!wordArt) return undefined
  const { renderWordArt } = await import('#/domain/forms/model/wordArt/renderWordArt')
  const sizeId = findItem(items, 'size')?.sizeId ?? '1'
  const ratio = LEGACY_SIZE_PRESETS.find(preset => preset.sizeId === sizeId)?.ratio
  const file = new File([await renderWordArt(wordArt, ratio)], 'image.png', { type: 'image/png' })
  // It is no picture of the user's own: the recent pictures stay as they are.
  const upload = { files: [file], appId, type: UPLOAD_TYPE.image, recent: false }
  const { code, data } = await uploadApi.uploadImages(upload)
  if (code !== 0) throw new Error(`The word art was refused with ${code}`)
  return data.fileNames[0]
}
