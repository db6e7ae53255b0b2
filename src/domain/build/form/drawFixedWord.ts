import { changeItem } from '#/domain/forms/model/changeItems'
import { findItem } from '#/domain/forms/model/FormItem'
import { resultShape } from '#/domain/forms/model/resultShape'
import { uploadWordArt } from '#/domain/runs/start/postGenerate'
import type { FormDraft } from './formDraft'

/**
 * Letters that people can't change reach the results of an app as a picture, which is kept with it: draws it where there is
 * none. Fails if that can't be done.
 */
export async function drawFixedWord(draft: FormDraft): Promise<void> {
  const { app, content } = draft.getState()
  const word = findItem(content, 'wordArt')
  if (!word?.isLock || !word.canvasInfo || word.imgData) return
  const imgData = await uploadWordArt(content, app.id, resultShape(content).ratio)
  draft.change(items => {
    const isSame = findItem(items, 'wordArt')?.canvasInfo === word.canvasInfo
    return isSame ? changeItem(items, { id: word.id, imgData }) : items
  }, 'step')
}
