import { useState } from 'react'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import { getQuickUploadCnet } from '#/domain/apps/model/getQuickUploadCnet'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Publication } from '#/foundation/api/records/apps'
import type { FileName, Folder, TraceId } from '#/foundation/api/records/common'
import { countQuickRun } from './countQuickRun'
import type { GenerateRunOptions, RunOutcome } from './GenerateRunOptions'
import { pickPhoto } from './pickPhoto'
import { startRun } from './startRun'

type PhotoChange = { id: string; imgData: FileName; path: Folder; isUploading: false }

type QuickRun = {
  appDetail: Publication
  formNode: FormItem[]
  image: { src: FileName; path: Folder }
  /** Runs the form in place of a plain run. */
  handleGenerateFunc?: (run: Pick<GenerateRunOptions, 'appDetail' | 'formNode'>) => Promise<RunOutcome>
  /** Shows the photo in the form that the user sees. */
  changeFormNode?: (change: PhotoChange) => void
}

/** Runs apps from a view. `isSearch`: the app was found by a search. */
export function useGenerate({ isSearch = false } = {}) {
  const place = { ...useTrackingParams(), isSearch }
  /** A quick run of this view is on its way. */
  const [isLoading, setIsLoading] = useState(false)

  const handleGenerate = (options: GenerateRunOptions) => startRun(options, place)

  /** Puts a photo into the one place that a simple form has for it, and runs it. */
  async function handleQuickGenerate(run: QuickRun): Promise<RunOutcome> {
    const { appDetail, image, handleGenerateFunc, changeFormNode } = run
    const { cNetNode } = getQuickUploadCnet(run.formNode)
    if (!cNetNode) return
    const change: PhotoChange = {
      id: cNetNode.id,
      imgData: image.src,
      path: image.path,
      isUploading: false,
    }
    const formNode = run.formNode.map(item => (item === cNetNode ? { ...cNetNode, ...change } : item))
    if (handleGenerateFunc) {
      changeFormNode?.(change)
      return handleGenerateFunc({ appDetail, formNode })
    }
    setIsLoading(true)
    const successCallback = (traceId: TraceId) => countQuickRun(appDetail, traceId)
    const outcome = await handleGenerate({ appDetail, formNode, successCallback })
    setIsLoading(false)
    return outcome
  }

  /** The same with a photo that the user picks now. */
  function handleQuickGenerateByUploadImg(run: Omit<QuickRun, 'image'>): void {
    pickPhoto(run.appDetail.id, image => void handleQuickGenerate({ ...run, image }))
  }

  return { handleGenerate, handleQuickGenerate, handleQuickGenerateByUploadImg, isLoading, getIsQuickGen }
}

/** A form that asks for one photo, and a user without earlier ones: the run button may ask for it at once. */
export function getIsQuickGen(formNode: FormItem[]): boolean {
  if (imageHistoryStore.getState().hasHistory) return false
  const { cNetNode } = getQuickUploadCnet(formNode)
  return cNetNode !== undefined && !(cNetNode.imgData && cNetNode.path)
}
