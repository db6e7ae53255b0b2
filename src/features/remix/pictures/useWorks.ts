/*
 * Keeps the creator's own pictures in one zustand store and makes new ones from a typed wish. The
 * paged list reads and writes the works field of that store, while makeWish starts a job and hands
 * its answer to receive, which puts the finished pictures in front of the list. The making field
 * serves both as the sign of progress and as the lock against a second wish. A change of user
 * resets the store, and a job still awaited at that moment no longer touches it.
 */
import { create } from 'zustand'
import { onUserChange } from '#/account/onUserChange'
import { reportTestFailure, reportTestResult } from '#/domain/build/reportTest'
import { countTestRun } from '#/domain/build/runCounts'
import { type Result, readResult } from '#/domain/runs/model/readResult'
import { awaitJob } from '#/domain/runs/start/awaitJob'
import { followRun, type RunAnswer } from '#/domain/runs/start/RunAnswer'
import type { ApplicationId, TraceId } from '#/foundation/api/records/common'
import type { SizeId } from '#/foundation/api/records/forms'
import type { JobResult, ResultImage } from '#/foundation/api/records/tasks'
import { resultApi } from '#/foundation/api/resultApi'
import { settings } from '#/foundation/config/settings'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { watchUser } from '#/foundation/state/currentUser'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, type PagedList, pagedList } from '#/foundation/state/pagedList'
import { Toast } from '#/foundation/util/Toast'
import { startPicture } from './startPicture'

const PAGE_SIZE = 36

interface Works {
  /** Newest first. */
  works: PagedList<Result>
  /** What the next picture shall show. */
  wish: string
  making?: Making
  /** The last wish has become a picture. */
  isMade: boolean
}

/** The picture that is being made. */
export interface Making {
  sizeId: SizeId
  /** In milliseconds. */
  since: number
}

const NOTHING: Works = { works: emptyList(), wish: '', making: undefined, isMade: false }

/** The creator's own pictures, to choose from. They stay while sheets open and close. */
export const useWorks = create<Works>()(() => NOTHING)
const { getState: get, setState: set } = useWorks

export const { refresh: refreshWorks, loadMore: loadMoreWorks } = pagedList<Result>({
  read: () => get().works,
  write: works => set({ works }),
  request: async ({ lastValue }) => mapPage(await requestPage(lastValue), readWorks),
})

const readWorks = (works: ResultImage[]) => works.map(work => readResult(work))

const requestPage = (lastValue = '') =>
  resultApi.listAll({ lastValue, pageSize: PAGE_SIZE, sortType: 1, classify: 'image' })

/** Makes a picture of the wish, for this app. It joins the others, also if nobody looks at them any more. */
export async function makeWish(appId: ApplicationId, sizeId: SizeId): Promise<void> {
  const { wish, making } = get()
  // The lock: nothing starts while a picture is being made, nor for a wish of blanks only.
  if (making || !wish.trim()) return
  set({ making: { sizeId, since: Date.now() }, isMade: false })
  await followRun(
    startPicture(wish, sizeId, watchForPicture()),
    answer => void receive(answer, { appId, wish, sizeId }),
  )
}

/** Finds the next picture made from words; nothing while the earlier ones aren't known. */
function watchForPicture() {
  const { items, isLoading, hasMore } = get().works
  // An empty list that has more to come has not been read yet, so an old picture could pass for
  // the new one. An empty list without more is a real zero, and there the first picture of the
  // text-to-image app counts as new.
  if (isLoading || (!items.length && hasMore)) return undefined
  const known = new Set(items.map(({ traceId }) => traceId))
  const isNew = ({ traceId, appInfo }: ResultImage) =>
    appInfo?.shortId === settings.textToImageApp && !known.has(traceId)
  // Reads the first page again on every call but compares with the ids known at the start.
  return async () => (await requestPage()).data.list.find(isNew)
}

interface Wish extends Pick<Making, 'sizeId'> {
  appId: ApplicationId
  wish: string
}

async function receive({ task }: RunAnswer, { appId, wish, sizeId }: Wish): Promise<void> {
  // Taken before the first wait, so the later checks refer to the user to whom the answer came.
  const isSameUser = watchUser()
  // After a purchase it has begun by itself.
  set({ making: task ? { sizeId, since: Date.now() } : undefined })
  if (!task) return
  try {
    const { imageResp } = await awaitJob(task, 'generate_image', { lookFor: () => findResult(task) })
    if (!isSameUser()) return
    reportTestResult(imageResp[0]?.appId ?? '', imageResp, 'remix_t2i')
    countTestRun(appId)
    // Read again after the wait, as list and wish may have changed meanwhile. A wish "cat" that
    // has become "dog" during the job stays "dog"; one that is still "cat" is cleared.
    const { works, wish: present } = get()
    const made = readWorks(imageResp.filter(({ id }) => id))
    set({
      works: { ...works, items: [...made, ...works.items] },
      wish: present === wish ? '' : present,
      isMade: true,
    })
  } catch (error) {
    if (!isSameUser()) return
    logger.error(LogCategory.REMIX, 'A picture could not be made from words', error)
    reportTestFailure('', task, error)
    Toast.error(errorText(error))
  } finally {
    // Runs after the early returns, too. The check keeps it from clearing the making of the user
    // who came next.
    if (isSameUser()) set({ making: undefined })
  }
}

/**
 * A code other than 0, or a trace that is not on the first page, gives undefined rather than a
 * result without images.
 */
async function findResult(traceId: TraceId): Promise<JobResult | undefined> {
  const { code, data } = await requestPage()
  const imageResp = code === 0 ? data.list.filter(work => work.traceId === traceId) : []
  return imageResp.length ? { traceId, imageResp } : undefined
}

onUserChange(() => set(NOTHING))
