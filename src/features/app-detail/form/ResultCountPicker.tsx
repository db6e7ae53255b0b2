/*
 * Lets the user choose how many results one run gives, as two buttons or as a switch, depending on
 * an A/B test. `useVariant` decides whether this user and app are asked at all and fetches the
 * test's answer; the picker draws that variant or nothing. The count itself lives in the session
 * store, so both looks read and write the same value.
 */
import { useEffect, useId, useState } from 'react'
import { isFromIndia } from '#/account/isFromIndia'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { abTestVars, CreditsTestVariant } from '#/analytics/experiments/abTestVars'
import { FormItemCard } from '#/domain/forms/run/FormItemCard'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { i18n } from '#/foundation/i18n/i18n'
import { DateTime } from '#/foundation/util/DateTime'
import { OptionItem } from '#/ui-kit/controls/OptionItem'
import { Switch } from '#/ui-kit/controls/Switch'
import { VipTag } from '#/ui-kit/feedback/Tag'
import styles from './ResultCountPicker.module.css'

const COUNTS = [1, 2]
/** Face swaps and short films give one result. */
const SINGLE_RESULT_CATEGORIES = ['2', '3']
/** Later accounts take part in a test of their own. */
const NEW_USERS_SINCE = new Date('2026-03-20T17:00:00')

/** One result or two from one press of Create. Only users in India are offered the choice. */
export function ResultCountPicker() {
  const isVIP = useCreditsStore(state => state.isVIP)
  const resultCount = useSessionStore(state => state.resultCount)
  const setResultCount = useSessionStore(state => state.setResultCount)
  const variant = useVariant()
  const switchId = useId()

  // Members in either variant start with two results. The count is not a dependency, so a member
  // who then goes back to 1 keeps it until the plan or the variant changes.
  useEffect(() => {
    if (isVIP && variant !== CreditsTestVariant.NONE) setResultCount(2)
  }, [isVIP, variant, setResultCount])

  if (variant === CreditsTestVariant.BUTTON) {
    return (
      <FormItemCard title={i18n.get('FormV2_ResultMultiple_TitleA')} bodyClassName={styles.counts}>
        {COUNTS.map(count => (
          <OptionItem
            key={count}
            option={count}
            selected={count === resultCount}
            optionClassName={styles.count}
            renderOption={() => (
              <>
                {count}
                <VipTag vipTag={count > 1 && !isVIP} />
              </>
            )}
            onClick={() => setResultCount(count)}
          />
        ))}
      </FormItemCard>
    )
  }
  // The switch knows just on and off, which stand for 2 and 1. Its tag hangs on the whole row,
  // while the buttons put it on the 2 alone.
  if (variant === CreditsTestVariant.SWITCH) {
    return (
      <label htmlFor={switchId} className={styles.switch}>
        <span className={styles.words}>
          <strong>
            {i18n.get('FormV2_ResultMultiple_TitleB')} <VipTag vipTag={!isVIP} />
          </strong>
          {i18n.get('FormV2_ResultMultiple_Desc')}
        </span>
        <Switch id={switchId} checked={resultCount === 2} onChange={isOn => setResultCount(isOn ? 2 : 1)} />
      </label>
    )
  }
  return null
}

/** How the choice looks for this user and app; `NONE` where there is none. */
function useVariant() {
  const createDate = useUserStore(state => state.userState.createDate)
  const isIndian = useUserStore(({ userState }) => isFromIndia(userState))
  // Gives a plain boolean, so other changes in the session do not render the picker again. An app
  // without a category counts as '', which is not among the single-result ones.
  const isEligible = useSessionStore(({ inited, app }) => {
    const { appCategory = '', type } = app?.resource ?? {}
    return inited && type !== 'node' && !SINGLE_RESULT_CATEGORIES.includes(appCategory)
  })
  const [variant, setVariant] = useState(CreditsTestVariant.NONE)
  // `createDate` is undefined until the user is known, and without it the right test cannot be
  // picked.
  const isAsked = isEligible && isIndian && createDate !== undefined

  useEffect(() => {
    if (!isAsked) return
    // Compared in milliseconds; an account made at exactly that moment still counts as an old one.
    const isNewUser = DateTime.from(createDate).valueOf() > NEW_USERS_SINCE.getTime()
    const test = isNewUser ? abTestVars.credits_test_all : abTestVars.credits_test_all_old
    // Belongs to this one run of the effect. If the user or the app changes while the test is
    // being asked, the cleanup turns it off and the late answer is dropped.
    let isCurrent = true
    test.sync().then(answer => isCurrent && setVariant(answer))
    return () => {
      isCurrent = false
    }
  }, [isAsked, createDate])

  // `variant` keeps its last answer when the user or app stops being eligible, so it has to be
  // masked here.
  return isAsked ? variant : CreditsTestVariant.NONE
}
