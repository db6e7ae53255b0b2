/*
 * Puts the short look of an app's form above a run button and ties both to the session around
 * them. Inputs are read from the session store and changes go back through its changeFormNode,
 * which also moves the cost shown on the button. A press goes through useRunPress, which holds the
 * busy state and reports back when there is a task to show.
 */
import { type ReactNode, useRef } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { LazyAppForm } from '#/domain/forms/run/LazyAppForm'
import { CreditCost } from '#/domain/plans/CreditCost'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { RUN_BUTTON_CLASSES } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { placeOf } from '../entrance/placeOf'
import styles from './ShortRunForm.module.css'
import { useObstacle, useSessionStore } from './useAppSession'
import { useRunPress } from './useRunPress'

interface ShortRunFormProps {
  className?: string
  buttonClass?: string
  /** A run was accepted, and the form is still there. */
  onRun: (app: Publication) => void
  /** Stands between the inputs and the button. */
  children?: ReactNode
}

/** The first inputs of the app around it, and its run button. */
export function ShortRunForm({ className, buttonClass, onRun, children }: ShortRunFormProps) {
  // Without a selector this is the store itself, not its state: the form provider takes it whole,
  // and showTask reads from it later.
  const session = useSessionStore()
  const formNode = useSessionStore(state => state.formNode)
  const completeFormNode = useSessionStore(state => state.completeFormNode)
  const changeFormNode = useSessionStore(state => state.changeFormNode)
  const emptyIds = useSessionStore(state => state.emptyIds)
  // Worked out again at each change of the store, but as it is a plain number the form is drawn
  // anew only when the price differs.
  const cost = useSessionStore(state => state.getCost())
  // Only this one obstacle shows as a lock, and it hides the price too. Others leave the button as
  // it is.
  const isLocked = useObstacle() === 'freeRuns'
  const isFree = useCreditsStore(state => state.isPremiumVIP)
  const buttonRef = useRef<HTMLButtonElement>(null)
  const { isBusy, press } = useRunPress({
    getStartPlace: () => placeOf(buttonRef.current),
    showTask(_, hasLeft) {
      // Read when the task comes, not when the form was drawn, since the session may have gone on
      // to another app in between.
      const { app } = session.getState()
      if (app && !hasLeft) onRun(app)
    },
  })

  return (
    <AppFormProvider form={session} origin="detail">
      <div className={className}>
        <div className={styles.inputs}>
          <LazyAppForm
            look="short"
            data={formNode}
            completeFormNode={completeFormNode}
            changeFormNode={changeFormNode}
            emptyIds={emptyIds}
          />
        </div>
        {children}
        <Button
          ref={buttonRef}
          size="large"
          block
          loading={isBusy}
          icon={isLocked ? 'base-lock' : undefined}
          className={classNames(RUN_BUTTON_CLASSES, buttonClass)}
          onClick={press}
        >
          {i18n.get('Creator_Create_Action')}
          {!isLocked && !isFree && cost > 0 && <CreditCost credits={cost} />}
        </Button>
      </div>
    </AppFormProvider>
  )
}
