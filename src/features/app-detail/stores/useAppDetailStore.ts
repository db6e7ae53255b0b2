/*
 * Builds the store that holds one app with its run form and turns that form into the parameters
 * and the price of a run. Loading, changing and resetting go through `completeFormNode`, and
 * `formNode` is derived from it in the same step, so the two move together. Loads are numbered,
 * and a later load or a reset makes the answers of earlier ones void. Parameters and cost are
 * worked out from the current state when asked for, so nothing has to be refreshed after an answer
 * changes.
 */
import { createStore, type StoreApi } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { formToNodeParam } from '#/domain/apps/model/nodeParams'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { pressAppLike } from '#/domain/apps/pressAppLike'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { groupByType } from '#/domain/forms/model/formGroups'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { PublicationId, ShortId } from '#/foundation/api/records/common'
import { brandConfig } from '#/foundation/config/brandConfig'
import { VideoResolution } from '#/foundation/config/formConstants'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { createFactoryStore } from '#/foundation/state/createFactoryStore'
import { Toast } from '#/foundation/util/Toast'
import type { AppDetailFields, AppDetailState } from './AppDetailState'

/**
 * Leaves out `formNode` and `resultCount`: the first follows through `withRunForm` from the empty
 * `completeFormNode`, the second outlives a reset unless the caller passes a new one.
 */
const NO_APP = {
  appDetail: undefined,
  completeFormNode: [],
  inited: false,
  isLoading: false,
  problem: undefined,
  emptyIds: [],
  isSearch: false,
  activeResolution: undefined,
  disableCNetUnmountHistoryUpdate: false,
} satisfies Partial<AppDetailFields>

/** Keeps the run form in step with the form it follows from. */
const withRunForm = (fields: Partial<AppDetailFields>) =>
  fields.completeFormNode ? { ...fields, formNode: deriveConsumeItems(fields.completeFormNode) } : fields

/** Keeps what was filled in while the form was loading. */
function keepAnswers(loaded: FormItem[], before: FormItem[], now: FormItem[]): FormItem[] {
  // Items are compared by reference, which works because `changeFormNode` puts a new object in
  // place of the changed item and leaves the others as they were. With a and b before and a and b2
  // now, only b2 counts as answered, and it replaces the loaded item that has its id. An answer
  // whose id the loaded form lacks is dropped.
  const answered = now.filter(item => !before.includes(item))
  return loaded.map(item => answered.find(({ id }) => id === item.id) ?? item)
}

export function createAppDetailStore(init: Partial<AppDetailFields> = {}): StoreApi<AppDetailState> {
  return createStore<AppDetailState>()((set, get) => {
    /** Answers of earlier loads are dropped: the user may have gone on to another app meanwhile. */
    let latestLoad = 0

    // Callers may name the app by its long or its short id, so both are compared.
    function isShown(pubId: PublicationId | ShortId) {
      const { appDetail, formNode } = get()
      return formNode.length > 0 && [appDetail?.id, appDetail?.resource.shortId].includes(pubId)
    }

    return {
      ...NO_APP,
      formNode: [],
      resultCount: 1,
      ...withRunForm(init),

      initStore: fields => set(withRunForm(fields)),

      loadData: async (pubId, { needBigDataTag, showCommentTotalNum, ...parseOptions } = {}) => {
        if (!pubId) return
        // If load 1 is still waiting when load 2 starts, `latestLoad` is 2, and load 1 returns
        // without touching the state, `isLoading` included.
        latestLoad += 1
        const load = latestLoad
        // Taken before the wait, so that items changed during it can be told from untouched ones
        // afterwards.
        const { completeFormNode: formBefore } = get()
        set({ isLoading: true, problem: undefined })
        let isAnswered = false
        try {
          const { code, data } = await publicationApi.getUserApplication(pubId, {
            ...(needBigDataTag && { needBigDataTag }),
            ...(showCommentTotalNum && { showCommentTotalNum, showFollow: true }),
          })
          if (load !== latestLoad) return
          // From here on an error lies in the answer and not in the connection. The catch block
          // then empties the page even if the app was already on show, and leaves `problem`
          // undefined.
          isAnswered = true
          if (code !== 0 || !data) throw new Error(`The server answered ${code}`)
          const { appDetailData, completeFormNode: items } = parseAppDetail(data, {
            ...parseOptions,
            recentImages: imageHistoryStore.getState().data,
            digitalAvatars: useUserStore.getState().digitalAvatars,
          })
          // Answers carry over only if the app on show is the one just loaded. On a first load
          // there is none, and the parsed items are taken as they are.
          const isSameApp = get().appDetail?.id === data.id
          const completeFormNode = isSameApp ? keepAnswers(items, formBefore, get().completeFormNode) : items
          const formNode = deriveConsumeItems(completeFormNode)
          if (formNode.length === 0) throw new Error('The app has no run form')
          set({ appDetail: appDetailData, completeFormNode, formNode, emptyIds: [] })
        } catch (error) {
          if (load !== latestLoad) return
          logger.error(LogCategory.APP_BUILD, `The app ${pubId} could not be opened`, error)
          // A lost connection takes no form away from somebody who is filling it in.
          if (!isAnswered && isShown(pubId)) Toast.error(errorText(error))
          else {
            const problem = isAnswered ? undefined : errorText(error)
            set({ appDetail: undefined, completeFormNode: [], formNode: [], problem })
          }
        }
        set({ inited: true, isLoading: false })
      },

      likeApp: () => {
        const { appDetail, isSearch } = get()
        if (appDetail) pressAppLike(appDetail, { from: 'appDetail', isSearch })
      },

      setEmptyIds: emptyIds => set({ emptyIds }),
      setActiveResolution: activeResolution => set({ activeResolution }),
      setResultCount: resultCount => set({ resultCount }),

      changeFormNode: change =>
        set(({ completeFormNode }) =>
          withRunForm({
            completeFormNode: completeFormNode.map(item =>
              item.id === change.id ? ({ ...item, ...change } as FormItem) : item,
            ),
          }),
        ),

      makeGenerateParams: wordArtImage => {
        const { appDetail, formNode } = get()
        if (!appDetail) return undefined
        const { id: appId, versionId } = appDetail.resource
        const params = toGenerateParams(groupByType(formNode), { wordArtImage, needReport: true })
        const body = { ...params, appId, versionId }
        if (isNodeApp(appDetail.resource)) return formToNodeParam(body)
        return { ...body, newDag: true, async: true, appOrigin: brandConfig.appOrigin }
      },

      getCost: () => {
        // A missing cost counts as 0. The resolution is itself a factor: a cost of 10 with a
        // resolution value of 2 and 3 results would give 10 * 2 * 3 = 60.
        const { appDetail, activeResolution = VideoResolution.SD, resultCount } = get()
        return Number(appDetail?.resource.cost ?? 0) * activeResolution * resultCount
      },

      resetStore: (fields = {}) => {
        // Makes a load that is still waiting outdated, so its answer cannot bring the former app
        // back after the reset.
        latestLoad += 1
        set(withRunForm({ ...NO_APP, ...fields }))
      },
    }
  })
}

/** The app that a screen shows and runs. Each screen has its own; its views read it with `useAppDetailStore`. */
export const { StoreProvider: AppDetailStoreProvider, useFactoryStore: useAppDetailStore } =
  createFactoryStore(createAppDetailStore, { name: 'useAppDetailStore' })
