import { create } from 'zustand'
import type { PlayPriceOption } from '#/account/model/PlayPriceOption'
import type { PlanProduct } from '#/account/model/planProducts'
import { PLAY_PLAN_KEYS } from '#/account/model/subscriptionKeys'
import { onUserChange } from '#/account/onUserChange'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'

export enum AbTestGroup {
  OnlineA = 'OnlineA',
  OnlineB = 'OnlineB',
  TestA = 'TestA',
  TestB = 'TestB',
}

/** Test groups of returning users. */
export enum OldUserOptGroup {
  ONLINEA = 'OnlineA',
  ONLINEB = 'OnlineB',
  TESTA = 'TestA',
  TESTB = 'TestB',
}

export enum OnboardingOpVariant {
  DEFAULT = 'default',
  TEST_A = 'test_a',
  TEST_B = 'test_b',
}

/** Plans offered to users whose subscription has expired. */
type RenewalOffer = {
  isSVIP: boolean
  discountTriggerTime: 'first_start' | 'generate_success'
  weekSubscribeKey: string
  monthSubscribeKey?: string
  quarterSubscribeKey?: string
  yearSubscribeKey: string
}

export type CommercialState = {
  /** Keys of the plans on offer. */
  subscribeForSVIP: {
    standardWeekSubscribeKey: string
    standardYearSubscribeKey: string
    plusWeekSubscribeKey: string
    plusYearSubscribeKey: string
  }
  /** The experiments have settled `subscribeForSVIP`. */
  isSVipSubscribeFinal: boolean
  updateSubscribeInfo?: RenewalOffer
  weekDiscountInfo?: {
    discountProductInfo: PlanProduct | null
    customizeSubscribeInfo: PlayPriceOption | null
    originPrice: number
    discountPrice: number
    currency: string
  }
  isBuyConvertOpt: boolean
  isShowOldUserPayGuide: boolean
  oldUserOptType: OldUserOptGroup
  /** Which of the three decisions above have been made. */
  init: { inited: boolean; initOldUserPayGuide: boolean; initOldUserOpt: boolean }
  upgradeToAnnualGuide: { inited: boolean; isOpen: boolean; creditCount: number }
  atomicPaymentTest: boolean
  defaultResolutionTest: string
  appDetailDisplayTest: string
  groupPhotoUITest: string
  /** -1 not decided, 0 off, 1 on. */
  studioPageState: -1 | 0 | 1
}

/** The studio is there for everybody who has not been put into the group without it. */
const storedStudioState = (): CommercialState['studioPageState'] =>
  localStorage.getItem(STORAGE_KEYS.SHOW_STUDIO_STATE) === 'false' ? 0 : 1

const DEFAULTS: CommercialState = {
  subscribeForSVIP: {
    standardWeekSubscribeKey: PLAY_PLAN_KEYS.standardWeekIndia,
    standardYearSubscribeKey: PLAY_PLAN_KEYS.standardYear,
    plusWeekSubscribeKey: PLAY_PLAN_KEYS.plusWeek,
    plusYearSubscribeKey: PLAY_PLAN_KEYS.plusYear,
  },
  isSVipSubscribeFinal: false,
  updateSubscribeInfo: undefined,
  weekDiscountInfo: {
    discountProductInfo: null,
    customizeSubscribeInfo: null,
    originPrice: 0,
    discountPrice: 0,
    currency: '',
  },
  isBuyConvertOpt: false,
  isShowOldUserPayGuide: false,
  oldUserOptType: OldUserOptGroup.ONLINEA,
  init: { inited: false, initOldUserPayGuide: false, initOldUserOpt: false },
  upgradeToAnnualGuide: { inited: false, isOpen: false, creditCount: 0 },
  atomicPaymentTest: false,
  defaultResolutionTest: 'sd',
  appDetailDisplayTest: AbTestGroup.OnlineA,
  groupPhotoUITest: 'Online',
  studioPageState: storedStudioState(),
}

/** What the experiments and the server have decided on plans and offers for this user. */
export const commercialStore = create<CommercialState & { reset: () => void }>()(set => ({
  ...DEFAULTS,
  reset: () => set(DEFAULTS),
}))

onUserChange(() => commercialStore.getState().reset())
