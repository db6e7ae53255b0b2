import { createStore, type StoreApi } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { pressAppLike } from '#/domain/apps/pressAppLike'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { RunForm } from '#/domain/forms/run/useRunForm'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import type { PublicationId, ShortId } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { VideoResolution } from '#/foundation/config/formConstants'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { Toast } from '#/foundation/util/Toast'
import { promoteOptimizedImages } from '../model/optimizedPairs'
import type { AppRun } from '../start/AppRun'
import { followRun, type RunAnswer } from '../start/RunAnswer'
import { runApp } from '../start/runApp'
import type { SessionRunOptions } from './AppSession'
import { type Answers, addAnswer, fillIn, formDrafts } from './formDrafts'

interface LoadOptions {
  needBigDataTag?: boolean
  showCommentTotalNum?: boolean
  /** Stored parameters of a creation, to fill the form with. */
  initParam?: string
  needReplaceParam?: boolean
}

/** What a session can begin with. */
export interface SessionFields {
  app?: Publication
  /** Every item of the form, locked ones included. */
  completeFormNode: FormItem[]
  /** A load has finished, with or without success. */
  inited: boolean
  /** The app was found by a search. */
  isSearch: boolean
  disableCNetUnmountHistoryUpdate: boolean
  /** The form came with the answers of an earlier run: what the user entered before does not belong here. */
  isPrefilled: boolean
}

export interface SessionState extends RunForm, Omit<SessionFields, 'isPrefilled'> {
  app?: Publication
  isLoading: boolean
  /** Why there is no app although there may be one: the server could not be asked. */
  problem?: string
  /** Items that a run found unfilled. */
  emptyIds: string[]
  activeResolution?: VideoResolution
  /** Results that one press of Create asks for. */
  resultCount: number
  /** What the user has made with the app, as far as it was asked for. */
  earlierResults: PagedList<ResultImage>

  load: (pubId: PublicationId | ShortId, options?: LoadOptions) => Promise<void>
  likeApp: () => void
  setActiveResolution: (resolution?: VideoResolution) => void
  setResultCount: (count: number) => void
  /** Credits of one press of Create. */
  getCost: () => number
  /** What a run would be now; nothing while there is no app. */
  getRun: (options?: SessionRunOptions) => AppRun | undefined
  run: (options?: SessionRunOptions) => Promise<RunAnswer>
  loadMoreResults: () => Promise<void>
}

/** Ids from the address bar go into requests; nothing else gets that far. */
const PUBLICATION_ID = /^[a-z\d]+$/i

/** Keeps the run form in step with the form it follows from. */
const withRunForm = (fields: Partial<SessionFields>) =>
  fields.completeFormNode ? { ...fields, formNode: deriveConsumeItems(fields.completeFormNode) } : fields

/** Keeps what was filled in while the form was loading. */
function keepAnswers(loaded: FormItem[], before: FormItem[], now: FormItem[]): FormItem[] {
  const answered = now.filter(item => !before.includes(item))
  return loaded.map(item => answered.find(({ id }) => id === item.id) ?? item)
}

export function createSessionStore({
  isPrefilled = false,
  ...init
}: Partial<SessionFields> = {}): StoreApi<SessionState> {
  return createStore<SessionState>()((set, get) => {
    /** Answers of earlier loads are dropped: the user may have gone on to another app meanwhile. */
    let latestLoad = 0
    /** Of this screen. It goes on from what was entered last, unless the form came filled. */
    let answers = readDraft(init.app)
    let beginsAfresh = isPrefilled

    const results = pagedList<ResultImage>({
      read: () => get().earlierResults,
      write: earlierResults => set({ earlierResults }),
      request: async ({ lastValue }) => {
        const reply = await publicationApi.getOwnCreations(get().app?.id ?? '', lastValue)
        return mapPage(reply, promoteOptimizedImages)
      },
    })

    function readDraft(app?: Publication): Answers {
      return app && !isPrefilled ? formDrafts.read(app.id) : new Map()
    }

    function isShown(pubId: PublicationId | ShortId) {
      const { app, formNode } = get()
      return formNode.length > 0 && [app?.id, app?.resource.shortId].includes(pubId)
    }

    return {
      completeFormNode: [],
      formNode: [],
      inited: false,
      isLoading: false,
      emptyIds: [],
      isSearch: false,
      disableCNetUnmountHistoryUpdate: false,
      resultCount: 1,
      earlierResults: emptyList(),
      ...withRunForm({ ...init, completeFormNode: fillIn(init.completeFormNode ?? [], answers) }),

      load: async (pubId, { needBigDataTag, showCommentTotalNum, ...parseOptions } = {}) => {
        if (!pubId) return
        latestLoad += 1
        const load = latestLoad
        if (!PUBLICATION_ID.test(pubId)) {
          set({ app: undefined, completeFormNode: [], formNode: [], inited: true, isLoading: false })
          return
        }
        const { completeFormNode: formBefore } = get()
        set({ isLoading: true, problem: undefined })
        let isAnswered = false
        try {
          const { code, data } = await publicationApi.getUserApplication(pubId, {
            ...(needBigDataTag && { needBigDataTag }),
            ...(showCommentTotalNum && { showCommentTotalNum, showFollow: true }),
          })
          if (load !== latestLoad) return
          isAnswered = true
          if (code !== 0 || !data) throw new Error(`The server answered ${code}`)
          const { appDetailData: app, completeFormNode: items } = parseAppDetail(data, {
            ...parseOptions,
            recentImages: imageHistoryStore.getState().data,
            digitalAvatars: useUserStore.getState().digitalAvatars,
          })
          const isSameApp = get().app?.id === data.id
          if (!isSameApp) answers = readDraft(app)
          const filled = fillIn(items, answers)
          const completeFormNode = isSameApp
            ? keepAnswers(filled, formBefore, get().completeFormNode)
            : filled
          const formNode = deriveConsumeItems(completeFormNode)
          if (formNode.length === 0) throw new Error('The app has no run form')
          if (!isSameApp) results.reset()
          set({ app, completeFormNode, formNode, emptyIds: [] })
        } catch (error) {
          if (load !== latestLoad) return
          logger.error(LogCategory.APP_BUILD, `The app ${pubId} could not be opened`, error)
          // A lost connection takes no form away from somebody who is filling it in.
          if (!isAnswered && isShown(pubId)) Toast.error(errorText(error))
          else {
            const problem = isAnswered ? undefined : errorText(error)
            set({ app: undefined, completeFormNode: [], formNode: [], problem })
          }
        }
        set({ inited: true, isLoading: false })
      },

      likeApp: () => {
        const { app, isSearch } = get()
        if (app) pressAppLike(app, { isSearch })
      },

      setActiveResolution: activeResolution => set({ activeResolution }),
      setResultCount: resultCount => set({ resultCount }),

      changeFormNode: change => {
        const { app, completeFormNode } = get()
        const item = completeFormNode.find(({ id }) => id === change.id)
        if (!item) return
        const changed = { ...item, ...change } as FormItem
        set(
          withRunForm({
            completeFormNode: completeFormNode.map(other => (other === item ? changed : other)),
          }),
        )
        answers = addAnswer(answers, changed)
        if (!app) return
        if (beginsAfresh) formDrafts.forget(app.id)
        beginsAfresh = false
        formDrafts.keep(app.id, changed)
      },

      getCost: () => costOf(get()),

      getRun: ({ place, animateStartPos, postParam, ...chosen } = {}) => {
        const { app, formNode, isSearch } = get()
        const { resultCount = get().resultCount, videoResolution = get().activeResolution } = chosen
        const cost = costOf({ app, activeResolution: videoResolution, resultCount })
        const choices = { formNode, videoResolution, resultCount, cost }
        return app && { app, ...choices, place: { ...place, isSearch }, animateStartPos, postParam }
      },

      run: async options => {
        const run = get().getRun(options)
        if (!run) return { refused: { reason: 'subject' } }
        const follow = (answer: RunAnswer) => {
          const missing = answer.refused?.missing
          if (missing && get().app?.id === run.app.id) set({ emptyIds: missing })
          options?.onAnswer?.(answer)
        }
        set({ emptyIds: [] })
        // All start in the same moment: the checks then speak once for the whole press.
        const runs = Array.from({ length: run.resultCount ?? 1 }, () => followRun(runApp(run), follow))
        const answers = await Promise.all(runs)
        return answers.find(({ task }) => task) ?? answers[0]
      },

      loadMoreResults: results.loadMore,
    }
  })
}

type Price = Pick<SessionState, 'app' | 'activeResolution' | 'resultCount'>

const costOf = ({ app, activeResolution = VideoResolution.SD, resultCount }: Price) =>
  Number(app?.resource.cost ?? 0) * activeResolution * resultCount
