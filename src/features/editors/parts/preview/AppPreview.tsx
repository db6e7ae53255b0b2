import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { useCreditsStore } from '#/account/useCreditsStore'
import type { Draft } from '#/domain/build/Draft'
import { isTesting } from '#/domain/build/isTesting'
import { TestResults } from '#/domain/build/results/TestResults'
import { hasVersionWorks } from '#/domain/build/versionWorks'
import type { TitleChange } from '#/domain/forms/model/changeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { confirmRepeatedPhoto } from '#/domain/forms/run/images/confirmRepeatedPhoto'
import { LazyAppForm } from '#/domain/forms/run/LazyAppForm'
import { CreditCost } from '#/domain/plans/CreditCost'
import { CreditsNotice } from '#/domain/plans/CreditsNotice'
import type { AppSession } from '#/domain/runs/session/AppSession'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { Button } from '#/ui-kit/controls/Button'
import { TRY_BUTTON } from '../publish/pointAtTry'
import styles from './AppPreview.module.css'
import { PreviewSky } from './PreviewSky'

interface AppPreviewProps<Content> {
  draft: Draft<Content>
  /** The open app, ready to be tried. */
  session: AppSession
  /** What the creator has put into the form, for inputs that depend on each other. */
  items?: FormItem[]
  /** Gives an input of the form another title. */
  rename?: (change: TitleChange) => void
  /** Stands there while people could fill in nothing. */
  children: ReactNode
  /** Then it can't be tried either. */
  needsInput?: boolean
  /** Stays in the corner while the rest scrolls. */
  end?: ReactNode
  className?: string
}

/** The open app as others will see it, the button that tries it, and what has come of that. */
export function AppPreview<Content>({
  draft,
  session,
  items,
  rename,
  children,
  needsInput = false,
  end,
  className,
}: AppPreviewProps<Content>) {
  const { form, run, obstacle } = session
  const runForm = useStore(draft, state => state.runForm)
  const cost = useStore(draft, ({ app }) => app.cost) || 1
  const isRunning = useStore(draft, isTesting)
  const hasWorks = useStore(draft, hasVersionWorks)
  const isFree = useCreditsStore(state => state.isPremiumVIP)
  const [emptyIds, setEmptyIds] = useState<string[]>([])
  const resultRef = useRef<HTMLElement>(null)

  // Beside the form it is in sight already.
  const showResult = useEffectEvent(() =>
    resultRef.current?.scrollIntoView({ block: 'nearest', behavior: smoothScroll() }),
  )
  useEffect(() => {
    if (isRunning) showResult()
  }, [isRunning])

  function tryNow() {
    setEmptyIds([])
    void run({ onAnswer: ({ refused }) => refused?.missing && setEmptyIds(refused.missing) })
  }
  // What is missing is said before anything is asked.
  const tryApp = () => (obstacle ? tryNow() : void confirmRepeatedPhoto(form.getState(), tryNow))

  return (
    <section className={`${styles.window} ${className ?? ''}`} aria-labelledby="preview-title">
      <PreviewSky moon={isRunning ? 'rising' : hasWorks ? 'risen' : 'hidden'} />
      <div className={styles.scroller}>
        <h2 id="preview-title" className={styles.title}>
          {i18n.get('Build_BuildPage_PreviewApp_Title')}
        </h2>
        <div className={styles.stage}>
          <AppFormProvider form={form} origin="filter" rename={rename}>
            <div className={styles.app}>
              {runForm.length === 0 && children}
              <LazyAppForm
                look="wide"
                data={runForm}
                completeFormNode={items ?? runForm}
                changeFormNode={form.getState().changeFormNode}
                emptyIds={emptyIds}
              />
              <Button
                size="large"
                block
                loading={isRunning}
                disabled={needsInput && runForm.length === 0}
                {...TRY_BUTTON}
                onClick={tryApp}
              >
                {i18n.get('Build_BuildPage_TryYourApp_Action')}
                {!isFree && <CreditCost credits={cost} />}
              </Button>
              {obstacle === 'credits' && !isRunning && <CreditsNotice cost={cost} />}
            </div>
          </AppFormProvider>
          <TestResults ref={resultRef} draft={draft} className={styles.result} />
        </div>
      </div>
      {end}
    </section>
  )
}
