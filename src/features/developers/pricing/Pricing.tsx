/*
 * Fetches the API's products and shows them as packs and plans, with the benefits of the chosen
 * level below. The level lives above both, so plans and benefits speak of the same one. Offers
 * shows a skeleton until the current question is answered, then a failure with a retry if the
 * store still holds its initial list, and otherwise the products.
 */
import { type ComponentProps, type Ref, useEffect, useState } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useIsLogin, useUserStore } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import { Section } from '../Section'
import type { ApiLevel } from './apiPlans'
import { Benefits } from './Benefits'
import { CreditPacks } from './CreditPacks'
import { Plans } from './Plans'
import styles from './Pricing.module.css'

/** Stands in the store until an answer has come, be it an empty one. */
const NEVER_LOADED = useCreditsStore.getInitialState().apiSubscribeList

/** What the API costs: packs for now and then, plans for steady work. */
export function Pricing({ ref }: { ref: Ref<HTMLElement> }) {
  const isLogin = useIsLogin()
  const ownLevel = useCreditsStore(({ currentBilling }) => currentBilling.exist && currentBilling.level)
  // Stays undefined until a level is picked, so billing that arrives late can still move the
  // default from Basic to Pro.
  const [chosenLevel, setLevel] = useState<ApiLevel>()
  // Whoever has a plan finds it here.
  const level = chosenLevel ?? (isLogin && ownLevel === 'Pro' ? 'Pro' : 'Basic')
  return (
    <Section
      ref={ref}
      title={i18n.get('Commercial_PlanB_Pricing_Title_Description')}
      text={i18n.get('Commercial_PlanB_Pricing_Des_Description')}
    >
      <Offers level={level} onLevel={setLevel} />
      <Benefits level={level} />
    </Section>
  )
}

function Offers(levels: Pick<ComponentProps<typeof Plans>, 'level' | 'onLevel'>) {
  const products = useCreditsStore(state => state.apiSubscribeList)
  const userId = useUserStore(state => state.userState.userId)
  const [attempt, setAttempt] = useState(0)
  const [answered, setAnswered] = useState('')
  // With user 7, a retry turns "7 0" into "7 1": the effect runs again, and the skeleton returns
  // because the last answer belongs to another question.
  const question = `${userId} ${attempt}`

  useEffect(() => {
    // An answer to an earlier question is dropped, or it would put the current one back to
    // unanswered.
    let isCurrent = true
    void useCreditsStore
      .getState()
      .fetchAPISubscribe()
      .then(() => isCurrent && setAnswered(question))
    return () => {
      isCurrent = false
    }
  }, [question])

  // Prices may differ for another user: earlier ones are not shown meanwhile.
  if (answered !== question) return <OffersToCome />
  if (products === NEVER_LOADED) return <LoadFailure onRetry={() => setAttempt(attempt + 1)} />
  return (
    <>
      <CreditPacks products={products} />
      <Plans products={products} {...levels} />
    </>
  )
}

function OffersToCome() {
  return (
    <SkeletonBox className={styles.waiting}>
      <Skeleton shape="picture" height={380} />
      <Skeleton shape="picture" height={40} width={220} />
      <Skeleton shape="picture" height={188} />
      <Skeleton shape="picture" height={188} />
    </SkeletonBox>
  )
}
