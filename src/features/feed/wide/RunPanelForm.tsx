import { useRef } from 'react'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { LazyAppForm } from '#/domain/forms/run/LazyAppForm'
import { CreditCost } from '#/domain/plans/CreditCost'
import { placeOf } from '#/domain/runs/entrance/placeOf'
import { AppSessionProvider, useObstacle, useSessionStore } from '#/domain/runs/session/useAppSession'
import { useRunPress } from '#/domain/runs/session/useRunPress'
import { i18n } from '#/foundation/i18n/i18n'
import { RUN_BUTTON_CLASSES, TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import styles from './HomeRunPanel.module.css'

interface RunPanelFormProps {
  app: AppCardData
  className?: string
}

/** An app's form in short. What is entered here stands on the app's page, too, where a run leads. */
export const RunPanelForm = ({ app, className }: RunPanelFormProps) => (
  <AppSessionProvider init={{ app, isWhole: true }}>
    <Form className={className} />
  </AppSessionProvider>
)

function Form({ className }: Pick<RunPanelFormProps, 'className'>) {
  const session = useSessionStore()
  const formNode = useSessionStore(state => state.formNode)
  const completeFormNode = useSessionStore(state => state.completeFormNode)
  const changeFormNode = useSessionStore(state => state.changeFormNode)
  const emptyIds = useSessionStore(state => state.emptyIds)
  const cost = useSessionStore(state => state.getCost())
  const isLocked = useObstacle() === 'freeRuns'
  const buttonRef = useRef<HTMLButtonElement>(null)
  const { isBusy, press } = useRunPress({
    getStartPlace: () => placeOf(buttonRef.current),
    showTask(_, hasLeft) {
      const { app } = session.getState()
      if (app && !hasLeft)
        openStack(PopupId.AppDetailPage, { pubId: app.resource.shortId || app.id, preloadData: app })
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
        <Button
          ref={buttonRef}
          size="large"
          block
          loading={isBusy}
          icon={isLocked ? 'base-lock' : undefined}
          className={`${TrackClickClass.EASY_TRY_GENERATE} ${RUN_BUTTON_CLASSES}`}
          onClick={press}
        >
          {i18n.get('Creator_Create_Action')}
          {!isLocked && cost > 0 && <CreditCost credits={cost} />}
        </Button>
      </div>
    </AppFormProvider>
  )
}
