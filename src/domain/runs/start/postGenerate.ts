import { isNodeApp } from '#/domain/apps/model/appKind'
import { formToNodeParam } from '#/domain/apps/model/nodeParams'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import { groupByType } from '#/domain/forms/model/formGroups'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import type { Application } from '#/foundation/api/records/apps'
import type { FileName, Id, TraceId } from '#/foundation/api/records/common'
import type { RunBody, VideoSpecs } from '#/foundation/api/records/runs'
import type { Reply } from '#/foundation/api/reply'
import { runApi } from '#/foundation/api/runApi'
import { LEGACY_SIZE_PRESETS } from '#/foundation/config/formConstants'
import { uploadApi } from '#/foundation/net/uploadApi'
import { UPLOAD_TYPE } from '#/foundation/net/uploadTypes'

declare global {
  interface Window {
    /** Set by testers: runs send their parameters in the old form. */
    disableNodeParam?: boolean
  }
}

type Run = {
  app: Pick<Application, 'id' | 'versionId' | 'type' | 'form'>
  formNode: FormItem[]
  wordArtImage?: FileName
  postParam?: RunBody['postParam']
  videoSpecs?: VideoSpecs
}

/** Asks the server for one run of an app; the reply is the new task's trace id. */
export async function postGenerate(run: Run): Reply<TraceId> {
  const { app, formNode, wordArtImage, postParam, videoSpecs } = run
  const { id: appId, versionId } = app
  const inputs = toGenerateParams(groupByType(formNode), { wordArtImage, needReport: true })
  const params = { ...inputs, appId, versionId }
  const body = isNodeApp(app) && !window.disableNodeParam ? formToNodeParam(params) : params
  return runApi.generate({ ...body, postParam, videoSpecs })
}

/** Draws the form's word art for this very run and answers its file; nothing for forms without. Fails without a picture. */
export async function uploadWordArt(
  items: FormItem[],
  appId: Id,
  ratio: string | undefined,
): Promise<FileName | undefined> {
  const wordArt = findItem(items, 'wordArt')
  if (!wordArt) return undefined
  const { renderWordArt } = await import('#/domain/forms/model/wordArt/renderWordArt')
  const file = new File([await renderWordArt(wordArt, ratio)], 'image.png', { type: 'image/png' })
  // It is no picture of the user's own: the recent pictures stay as they are.
  const upload = { files: [file], appId, type: UPLOAD_TYPE.image, recent: false }
  const { code, data } = await uploadApi.uploadImages(upload)
  if (code !== 0) throw new Error(`The word art was refused with ${code}`)
  return data.fileNames[0]
}

/** The shape of the letters of a run. A size that the creator has fixed is only in the whole form. */
export function wordArtRatio(runForm: FormItem[], form: FormItem[]): string | undefined {
  const sizeId = (findItem(runForm, 'size') ?? findItem(form, 'size'))?.sizeId ?? '1'
  return LEGACY_SIZE_PRESETS.find(preset => preset.sizeId === sizeId)?.ratio
}
