/*
 * Fills two parts of the detail store's form through separate effects: the picture of the
 * quick-upload node, taken from the front of the image history, and the video resolution. Each
 * effect reads the form or the app with `getState`, so edits to them do not run it again and
 * overwrite what was chosen since.
 */
import { useEffect } from 'react'
import { useStore } from 'zustand'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import { getQuickUploadCnet } from '#/domain/apps/model/getQuickUploadCnet'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { useAppDetailStore } from '#/features/app-detail/stores/useAppDetailStore'
import { videoResolutionRules } from '#/foundation/config/formConstants'

const { isVideoResolutionApp, defaultVideoResolution } = videoResolutionRules

/** A film's form is out of sight: it starts with the user's newest picture and the usual resolution. */
export function useFilmDefaults(): void {
  const store = useAppDetailStore()
  const inited = useAppDetailStore(state => state.inited)
  const newestId = useStore(imageHistoryStore, state => state.firstDataId)
  const resolutionTest = useStore(commercialStore, state => state.defaultResolutionTest)

  useEffect(() => {
    const [newest] = imageHistoryStore.getState().data
    const { formNode, changeFormNode } = store.getState()
    const { cNetNode } = getQuickUploadCnet(formNode)
    // Nothing is written before the load has finished, with an empty history, while the list's
    // first entry and `firstDataId` name different pictures, or when the form has no such node.
    if (!inited || !newest || newest.id !== newestId || !cNetNode) return
    changeFormNode({ id: cNetNode.id, imgData: newest.filename, path: newest.path })
  }, [store, inited, newestId])

  useEffect(() => {
    const { appDetail, setActiveResolution } = store.getState()
    if (isVideoResolutionApp(appDetail?.resource.appCategory)) {
      setActiveResolution(defaultVideoResolution(resolutionTest))
    }
  }, [store, resolutionTest])
}
