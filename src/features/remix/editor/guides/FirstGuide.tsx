/*
 * Leads a newcomer through the editor with a welcome card and then the entries of `STEPS`, each
 * shown in a `Spotlight`. The local `step` says which card is up, while a flag in the user
 * behavior store says whether the guide is over. Both ways out set that flag, which makes the
 * component render nothing and lets the video guide have its turn.
 */
import { useState } from 'react'
import { useUserBehaviorStore } from '#/account/useUserBehaviorStore'
import { tracker } from '#/analytics/tracker'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import bar from '../TryBar.module.css'
import { GuideCard } from './GuideCard'
import { Spotlight } from './Spotlight'

/**
 * `Spotlight` looks each `target` up as a `data-guide` attribute, so a name here must match one in
 * the page. The last two light the same place and differ in the bar that is laid over it.
 */
const STEPS = [
  { target: 'yours', text: 'Remix_Anim1_Cont' },
  { target: 'try', text: 'Remix_Anim2_Cont' },
  { target: 'try', text: 'Remix_Anim3_Cont', hasResult: true },
] satisfies { target: string; text: TextKey; hasResult?: boolean }[]

/** Shows somebody who remixes for the first time around, in three taps. One is enough to do without. */
export function FirstGuide() {
  const isFinished = useUserBehaviorStore(state => state.isRemixBootFinish)
  const app_id = useFormDraft(({ app }) => app.id)
  // -1 stands for the welcome card, which is not counted; 0 and up are indexes into `STEPS`.
  const [step, setStep] = useState(-1)
  if (isFinished) return null

  function finish() {
    tracker.action.remix_guide_start_click({ app_id })
    useUserBehaviorStore.getState().setIsRemixBootFinish(true)
  }

  // Ends the guide for good just as `finish` does; only the event differs.
  function pass() {
    tracker.action.remix_guide_notnow_click({ app_id })
    useUserBehaviorStore.getState().setIsRemixBootFinish(true)
  }

  // With three entries, taps go from -1 to 0, 1 and 2; at 2, which is `STEPS.length - 1`, the next
  // one finishes instead of running past the end.
  const goOn = () => (step === STEPS.length - 1 ? finish() : setStep(step + 1))

  // On this card a tap beside it declines, while on the later ones it goes on like the button.
  if (step < 0) {
    return (
      <Spotlight label={i18n.get('Remix_Dialog_Title')} onPress={pass} onPass={pass}>
        <GuideCard
          title={i18n.get('Remix_Dialog_Title')}
          action={i18n.getHtml('Remix_Dialog_Start_Button')}
          onAction={goOn}
          passText={i18n.get('Remix_NotNow')}
          onPass={pass}
        >
          <p>{i18n.get('Remix_Dialog_Cont1')}</p>
          <p>{i18n.getHtml('Remix_Dialog_Cont2')}</p>
        </GuideCard>
      </Spotlight>
    )
  }
  // `step` is between 0 and 2 from here on, so the entry exists.
  const { target, text, hasResult } = STEPS[step]
  // Escape and Back count as finishing once the steps have begun. The `key` mounts a new card for
  // each step, so that its button takes the focus again and the new words are read out.
  return (
    <Spotlight
      label={i18n.get('Remix_Dialog_Title')}
      target={target}
      cover={target === 'try' && <BarToCome hasResult={hasResult} />}
      onPress={goOn}
      onPass={finish}
    >
      <GuideCard
        key={step}
        count={`${step + 1}/${STEPS.length}`}
        action={i18n.get(hasResult ? 'Remix_Anim3_Button_Finish' : 'Remix_Anim1_Button_Next')}
        onAction={goOn}
      >
        <p>{i18n.get(text)}</p>
      </GuideCard>
    </Spotlight>
  )
}

/** The bar as it looks once something has changed, and once there is a result. */
const BarToCome = ({ hasResult }: { hasResult?: boolean }) => (
  <div inert className={bar.bar}>
    {hasResult ? (
      <>
        <Button type="outline" size="large" className={bar.half}>
          {i18n.get('Remix_Edit_Try')}
        </Button>
        <Button type="secondary" size="large" className={bar.half}>
          {i18n.get('Build_BuildPage_Publish_Action')}
        </Button>
      </>
    ) : (
      <Button size="large" block>
        {i18n.get('Remix_Try_App')}
      </Button>
    )}
  </div>
)
