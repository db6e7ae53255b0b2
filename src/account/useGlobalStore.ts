import { create } from 'zustand'
import { subscribeWithSelector } from 'zustand/middleware'
import type { Publication } from '#/foundation/api/records/apps'
import type { JobResult, OptimizeResult } from '#/foundation/api/records/tasks'
import { httpClient } from '#/foundation/net/httpClient'

/** A finished task as the realtime connection reports it: a non-zero `code` is a failure. */
export type TaskMessage<Result> = { code: number; msg: string; data: Result }

type PublicationTotals = { appTotal: number; imageTotal: number }

type GlobalState = {
  /** The last "generate_image" and "optimize_image" messages; whoever watches answers each new one. */
  imgGenerateRes: TaskMessage<JobResult> | null
  imgOptimizeRes: TaskMessage<OptimizeResult> | null
  /** State of the task that the latest realtime message was about. */
  taskState: number
  /** Foreign content counts as out of reach until a probe has got through. */
  isInChina: boolean
  total: PublicationTotals | null
  /** The page was touched, so videos may play with sound. */
  interactive: boolean
  flowCacheVideoInfo: { preData: unknown; afterData: { selectAudioId: string; useAi: boolean } } | null
  buildPopupData: { lists: Publication[]; loading: boolean } | null
  /** False while the browser offers to install the page. */
  hasInstallPwa: boolean
  appIsActive: boolean
  buyConvertOnboard: boolean
  buyConvertVideoCover: string
  isOnboardingPurchaseTestB: boolean
  isCloseOnboardingPurchase: boolean
  isInvokeUpload: boolean
}

type GlobalStore = GlobalState & { initAppNum: () => Promise<void> }

/** Flags that one feature sets and others watch. */
export const useGlobalStore = create<GlobalStore>()(
  subscribeWithSelector((set, get) => ({
    imgGenerateRes: null,
    imgOptimizeRes: null,
    taskState: 0,
    isInChina: true,
    total: null,
    interactive: false,
    flowCacheVideoInfo: null,
    buildPopupData: null,
    hasInstallPwa: true,
    appIsActive: true,
    buyConvertOnboard: false,
    buyConvertVideoCover: '',
    isOnboardingPurchaseTestB: false,
    isCloseOnboardingPurchase: false,
    isInvokeUpload: false,

    initAppNum: async () => {
      if (get().total) return
      const reply = await httpClient
        .get<PublicationTotals>({ url: '/api/community/v1/publications/info' })
        .catch(() => null)
      if (reply?.code === 0) set({ total: reply.data })
    },
  })),
)
