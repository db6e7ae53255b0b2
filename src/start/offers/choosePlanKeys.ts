/*
 * Fills subscribeForSVIP in commercialStore with the store keys of the plans to offer. One watcher
 * picks the week and year keys by country and, in India, by a price experiment; a second then puts
 * the key of a running plan in place of the chosen one. isSVipSubscribeFinal ties them together:
 * it is false while a choice is open and turns true in the same update that brings the keys, so
 * readers have to wait for it.
 */
import { COUNTRY_IDS } from '#/account/model/countryIds'
import { PLAY_PLAN_KEYS } from '#/account/model/subscriptionKeys'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { getAbTestConfig, getAbVar } from '#/analytics/experiments/abVariableReader'
import { type CommercialState, commercialStore } from '#/analytics/experiments/commercialStore'
import type { BillingInfo } from '#/foundation/api/records/plans'
import { feConfig } from '#/foundation/config/feConfig'
import { watchUser } from '#/foundation/state/currentUser'
import type { Undo } from '../runSteps'
import { watchValues } from '../runSteps'

type PlanKeys = CommercialState['subscribeForSVIP']

interface WeekPriceExperiment {
  experiment_start_time?: string | number
  experiment_subscribe_key?: string
}

/** The key that a running plan replaces with its own price, by level and interval. */
const KEY_OF_PLAN: Record<string, keyof PlanKeys | undefined> = {
  StandardWk: 'standardWeekSubscribeKey',
  StandardYr: 'standardYearSubscribeKey',
  PlusWk: 'plusWeekSubscribeKey',
  PlusYr: 'plusYearSubscribeKey',
}

/** New accounts may take part in an experiment on the price of the week. */
async function readExperimentKey(createDate: string): Promise<string | undefined> {
  const name = feConfig.weekPriceExperimentKey
  const config = name ? await getAbTestConfig<WeekPriceExperiment>(name) : null
  // A missing or unreadable start time ends up falsy here, and then nobody takes part.
  const startTime = config?.experiment_start_time && new Date(config.experiment_start_time).getTime()
  // The account has to be younger than the experiment: with a start on 10 January, one from the
  // 5th keeps the normal price and one from the 12th takes part.
  if (!config || !startTime || startTime >= Date.parse(createDate)) return undefined
  return (await getAbVar(name, config)).experiment_subscribe_key
}

async function readStandardKeys(countryId: string, createDate: string): Promise<Partial<PlanKeys>> {
  // An unknown country arrives as '' and takes this branch too. The Plus keys are not part of the
  // answer, so they stay as the store has them.
  if (countryId !== COUNTRY_IDS.india) {
    return {
      standardWeekSubscribeKey: PLAY_PLAN_KEYS.standardWeekOthers,
      standardYearSubscribeKey: PLAY_PLAN_KEYS.standardYear,
    }
  }
  return {
    standardWeekSubscribeKey: (await readExperimentKey(createDate)) || PLAY_PLAN_KEYS.standardWeekIndia399,
    standardYearSubscribeKey: PLAY_PLAN_KEYS.standardYearIndia5399,
  }
}

function keepRunningPlan({ exist, level, billInterval, currentChannelPriceId }: BillingInfo): void {
  // Level Plus with interval Yr gives PlusYr and so plusYearSubscribeKey. A pair that is not in
  // the table changes nothing.
  const key = KEY_OF_PLAN[`${level}${billInterval}`]
  if (!exist || !key) return
  commercialStore.setState(({ subscribeForSVIP }) => ({
    subscribeForSVIP: { ...subscribeForSVIP, [key]: currentChannelPriceId },
  }))
}

/** Decides which of the store's plans this user is offered. */
export function choosePlanKeys(): Undo {
  async function choose(countryId: string, createDate: string) {
    // Taken before the first await, so that an answer that comes after a change of user is
    // dropped.
    const isCurrent = watchUser()
    const keys = await readStandardKeys(countryId, createDate)
    if (!isCurrent()) return
    commercialStore.setState(({ subscribeForSVIP }) => ({
      subscribeForSVIP: { ...subscribeForSVIP, ...keys },
      isSVipSubscribeFinal: true,
    }))
  }

  const stopChoosing = watchValues(
    [useUserStore, useCreditsStore],
    () => {
      const { userId, annex, createDate } = useUserStore.getState().userState
      // Of some accounts no country is known.
      const countryId = annex && (annex.countryId ?? '')
      return [userId, countryId, createDate, useCreditsStore.getState().inited]
    },
    (userId, countryId, createDate, inited) => {
      // Withdrawn before the new choice starts, so that nobody takes the keys of the previous one
      // for final.
      commercialStore.setState({ isSVipSubscribeFinal: false })
      // Compared with undefined because '' is a valid answer here; undefined means that the annex
      // has not come yet.
      if (userId && countryId !== undefined && createDate && inited) void choose(countryId, createDate)
    },
  )
  // Runs again when the billing changes after the choice. What it writes is neither of the two
  // values it watches.
  const stopKeeping = watchValues(
    [useCreditsStore, commercialStore],
    () => [commercialStore.getState().isSVipSubscribeFinal, useCreditsStore.getState().currentBilling],
    (isFinal, billing) => {
      if (isFinal) keepRunningPlan(billing)
    },
  )
  return () => {
    stopChoosing()
    stopKeeping()
  }
}
