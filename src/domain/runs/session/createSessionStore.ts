/*
 * Makes the store behind one app on one screen: its form, its price, its runs and the user's
 * earlier results. An app comes in through init or load, is parsed, and is filled with what the
 * user entered before. Each change of the form goes both to this screen's answers and to the
 * drafts of the window. A run takes a snapshot of the form and choices, and its answers flow back
 * into ownRuns and emptyIds as long as the same app is open.
 */
import { createStore, type StoreApi } from 'zustand'
import { useUserStore } from '#/account/useUserStore'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { pressAppLike } from '#/domain/apps/pressAppLike'
import { imageHistoryStore, whenHistoryKnown } from '#/domain/forms/imageHistoryStore'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import type { PublicationId, ShortId } from '#/foundation/api/records/common'
import { VideoResolution } from '#/foundation/config/formConstants'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, pagedList } from '#/foundation/state/pagedList'
import { Toast } from '#/foundation/util/Toast'
import { readPairs } from '../model/readPairs'
import type { Result } from '../model/readResult'
import { followRun, type RunAnswer } from '../start/RunAnswer'
import { runApp } from '../start/runApp'
import { type Answers, addAnswer, fillIn, formDrafts } from './formDrafts'
import { runsOfWindow } from './runsOfWindow'
import type { SessionInit, SessionState } from './SessionState'

/** Ids from the address bar go into requests; nothing else gets that far. */
const PUBLICATION_ID = /^[a-z\d]+$/i

/**
 * Clears app and form together, so that no form is left standing without its app.
 */
const NO_APP = { app: undefined, completeFormNode: [], formNode: [] }

/** A form, with the run form that follows from it. */
const withRunForm = (completeFormNode: FormItem[]) => ({
  completeFormNode,
  formNode: deriveConsumeItems(completeFormNode),
})

/** Keeps what was filled in while the form was loading. */
function keepAnswers(loaded: FormItem[], before: FormItem[], now: FormItem[]): FormItem[] {
  // Goes by identity: changeFormNode puts a new object in place of the item it changes and leaves
  // the others alone. If [A, B] has become [A2, B], only A2 counts as answered and replaces the
  // loaded item with its id; B comes as loaded.
  const answered = now.filter(item => !before.includes(item))
  return loaded.map(item => answered.find(({ id }) => id === item.id) ?? item)
}

export function createSessionStore(init: SessionInit = {}): StoreApi<SessionState> {
  const { isWhole = false, initParam, needReplaceParam, eachRun } = init
  const isPrefilled = initParam !== undefined
  /** Loads whose answers are dropped: the user may have gone on to another app meanwhile. */
  let latestLoad = 0
  /** Of this screen. It goes on from what was entered last, unless the form came filled. */
  let answers: Answers = new Map()
  // True only for a form that came filled, and only until its first change. Until then the older
  // draft of the app stays untouched.
  let beginsAfresh = isPrefilled

  function parse(publication: Publication) {
    const { appDetailData: app, completeFormNode } = parseAppDetail(publication, {
      initParam,
      needReplaceParam,
      recentImages: imageHistoryStore.getState().data,
      digitalAvatars: useUserStore.getState().digitalAvatars,
    })
    return { app, completeFormNode }
  }

  /** Another app than before. */
  function begin(publication: Publication) {
    const { app, completeFormNode } = parse(publication)
    // A prefilled form ignores the drafts, as they would cover the creation's parameters it was
    // opened to show.
    answers = isPrefilled ? new Map() : formDrafts.read(app.id)
    return { app, ...withRunForm(fillIn(completeFormNode, answers)) }
  }

  return createStore<SessionState>()((set, get) => {
    const results = pagedList<Result>({
      read: () => get().earlierResults,
      write: earlierResults => set({ earlierResults }),
      // Takes the app's id at the time of the request, so one list serves whichever app is open.
      request: async ({ lastValue }) => {
        const reply = await publicationApi.getOwnCreations(get().app?.id ?? '', lastValue)
        return mapPage(reply, readPairs)
      },
    })

    function isShown(pubId: PublicationId | ShortId) {
      // Takes either kind of id, as load does. An app without a form doesn't count as shown.
      const { app, formNode } = get()
      return formNode.length > 0 && [app?.id, app?.resource.shortId].includes(pubId)
    }

    /** The same app, as the server has it now. */
    function renew(publication: Publication, formBefore: FormItem[]) {
      const { app, completeFormNode } = parse(publication)
      const filled = fillIn(completeFormNode, answers)
      // Two layers: first the answers of this screen go over the fresh items, then whole items
      // that were changed during the load replace theirs.
      return { app, ...withRunForm(keepAnswers(filled, formBefore, get().completeFormNode)) }
    }

    const first = init.app?.resource ? begin(init.app) : NO_APP

    return {
      ...first,
      inited: isWhole && first.formNode.length > 0,
      isLoading: false,
      emptyIds: [],
      isSearch: init.isSearch ?? false,
      disableCNetUnmountHistoryUpdate: init.disableCNetUnmountHistoryUpdate ?? false,
      resultCount: 1,
      earlierResults: emptyList(),
      ownRuns: [],

      load: async (pubId, { needBigDataTag, showCommentTotalNum } = {}) => {
        if (!pubId) return
        latestLoad += 1
        // Each load remembers its number. With loads 1 and 2 under way, latestLoad is 2, and
        // whatever comes of load 1 is dropped.
        const load = latestLoad
        // Checked after the counter has gone up, so a malformed id also puts an end to loads that
        // are still under way.
        if (!PUBLICATION_ID.test(pubId)) {
          set({ ...NO_APP, inited: true, isLoading: false })
          return
        }
        // Taken before the request, to tell later which items were changed while it ran.
        const { completeFormNode: formBefore } = get()
        set({ isLoading: true, problem: undefined })
        // Parts two kinds of failure. Without an answer the connection is to blame, and the
        // problem is shown; after an answer there is no such app to show, and the problem stays
        // empty.
        let isAnswered = false
        try {
          const [{ code, data }] = await Promise.all([
            publicationApi.getUserApplication(pubId, {
              ...(needBigDataTag && { needBigDataTag }),
              ...(showCommentTotalNum && { showCommentTotalNum, showFollow: true }),
            }),
            // The user's own photo takes the place of somebody else's.
            needReplaceParam && whenHistoryKnown(),
          ])
          // Leaves isLoading alone, as that now belongs to the newer load.
          if (load !== latestLoad) return
          isAnswered = true
          if (code !== 0 || !data) throw new Error(`The server answered ${code}`)
          // Compares with the server's id, because pubId may be the short one.
          const isSameApp = get().app?.id === data.id
          const loaded = isSameApp ? renew(data, formBefore) : begin(data)
          if (loaded.formNode.length === 0) throw new Error('The app has no run form')
          // Earlier results and own runs belong to one app: a reload keeps them, another app
          // starts without.
          if (!isSameApp) results.reset()
          set({ ...loaded, emptyIds: [], ...(!isSameApp && { ownRuns: [] }) })
        } catch (error) {
          if (load !== latestLoad) return
          logger.error(LogCategory.APP_BUILD, `The app ${pubId} could not be opened`, error)
          // A lost connection takes no form away from somebody who is filling it in.
          if (!isAnswered && isShown(pubId)) Toast.error(errorText(error))
          else set({ ...NO_APP, problem: isAnswered ? undefined : errorText(error) })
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
        // An id that is not in the form changes nothing and leaves no draft.
        if (!item || !app) return
        const changed = { ...item, ...change } as FormItem
        set(withRunForm(completeFormNode.map(other => (other === item ? changed : other))))
        answers = addAnswer(answers, changed)
        // Has to come before keep: the first entry into a prefilled form drops the old draft, and
        // the new one then holds only what was entered here.
        if (beginsAfresh) formDrafts.forget(app.id)
        beginsAfresh = false
        formDrafts.keep(app.id, changed)
      },

      fillInAgain: () => {
        const { app, completeFormNode } = get()
        // Anything already entered on this screen wins over the drafts, and so does a prefilled
        // form.
        if (!app || isPrefilled || answers.size) return
        answers = formDrafts.read(app.id)
        if (answers.size) set(withRunForm(fillIn(completeFormNode, answers)))
      },

      getCost: () => costOf(get()),

      getRun: ({ place, pressedAt, animateStartPos, postParam = eachRun?.postParam, ...chosen } = {}) => {
        const { app, formNode, isSearch } = get()
        // A choice in the options wins over the screen's: with 4 chosen there and resultCount 1
        // given, the run is for 1 and is priced for 1.
        const { resultCount = get().resultCount, videoResolution = get().activeResolution } = chosen
        const cost = costOf({ app, activeResolution: videoResolution, resultCount })
        const choices = { formNode, videoResolution, resultCount, cost }
        // isSearch comes last, so the session's own value stands even if the given place has one.
        const start = { place: { ...place, isSearch }, pressedAt, animateStartPos }
        return app && { app, ...choices, ...start, postParam, originImageId: eachRun?.originImageId }
      },

      run: async options => {
        // One snapshot for the whole press; edits made while the runs start don't reach them.
        const run = get().getRun(options)
        if (!run) return { refused: { reason: 'subject' } }
        // Called for each answer, also one that comes long after the press. By then another app
        // may be open, so the state is touched only if the app is still that of the run, while the
        // window's runs and both listeners hear of it regardless.
        const follow = (answer: RunAnswer) => {
          const { task } = answer
          if (task) runsOfWindow.note(task)
          if (task && get().app?.id === run.app.id)
            set({ ownRuns: [task, ...get().ownRuns.filter(run => run !== task)] })
          const missing = answer.refused?.missing
          if (missing && get().app?.id === run.app.id) set({ emptyIds: missing })
          eachRun?.onAnswer?.(answer)
          options?.onAnswer?.(answer)
        }
        // Cleared before the runs start, so that marks from the last press don't linger and those
        // of this one aren't wiped.
        set({ emptyIds: [] })
        // All start in the same moment: the checks then speak once for the whole press.
        const runs = Array.from({ length: run.resultCount ?? 1 }, () => followRun(runApp(run), follow))
        const answers = await Promise.all(runs)
        // The first task in the order of starting, not of answering. If no run was accepted, the
        // first refusal speaks for all.
        return answers.find(({ task }) => task) ?? answers[0]
      },

      loadMoreResults: results.loadMore,
    }
  })
}

type Price = Pick<SessionState, 'app' | 'activeResolution' | 'resultCount'>

/**
 * The app's cost × resolution × results: 15 × 2 × 4 gives 120. A missing app or cost makes it 0,
 * and a resolution that wasn't chosen counts as SD.
 */
const costOf = ({ app, activeResolution = VideoResolution.SD, resultCount }: Price) =>
  Number(app?.resource.cost ?? 0) * activeResolution * resultCount
