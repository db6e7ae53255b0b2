import { useEffect, useEffectEvent, useState } from 'react'
import { trackGenerateButtonClick } from '#/analytics/actionReports'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { appFacts, filterFacts } from '#/domain/build/appFacts'
import { startTestRun } from '#/domain/build/startTestRun'
import { testRunForm } from '#/domain/build/testRunForm'
import { useBuildStore } from '#/domain/build/useBuildStore'
import { useVersionWorks } from '#/domain/build/useVersionWorks'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { GroupPhotoFacePicker } from '#/domain/forms/run/groupPhoto/GroupPhotoFacePicker'
import { confirmRepeatedPhoto } from '#/domain/forms/run/images/confirmRepeatedPhoto'
import type { UploadReports } from '#/domain/forms/run/images/uploadReports'
import { LazyAppForm } from '#/domain/forms/run/LazyAppForm'
import { CreditCost } from '#/domain/plans/CreditCost'
import { followRun } from '#/domain/runs/start/RunAnswer'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import styles from './TrialForm.module.css'

// It opens as soon as a run has begun, whatever becomes of the line by then.
import('./TrialResult').catch(() => {})

const uploadReports: UploadReports = { onUploadResult: reportUpload }

export interface TrialFormProps {
  /** Where the remix began, as events name it. */
  origin?: string
}

/** The open app as others will see it. Whoever makes it tries it here. */
export function TrialForm({ origin }: TrialFormProps) {
  const consumeData = useBuildStore(state => state.consumeData)
  const buildData = useBuildStore(state => state.buildData)
  const versionId = useBuildStore(state => state.versionId)
  const cost = useBuildStore(state => state.cost)
  const isGenerating = useBuildStore(state => state.isGenerating)
  const hasWorks = useVersionWorks(versionId).works.length > 0
  const [emptyIds, setEmptyIds] = useState<string[]>([])
  const { changeFormNode } = testRunForm.getState()

  const reportLeave = useEffectEvent(() => tracker.action.generate_pop_close(filterFacts()))
  useEffect(() => () => reportLeave(), [])

  function showResult(place: 'generate_pop_generate' | 'view_result') {
    tracker.action.result_pop_show({ ...filterFacts(), origin: place })
    openStack(PopupId.RemixGenResult, { origin })
  }

  function press() {
    reportPress()
    void confirmRepeatedPhoto(testRunForm.getState(), () => {
      setEmptyIds([])
      void followRun(startTestRun(), ({ task, refused }) => {
        if (refused?.missing) setEmptyIds(refused.missing)
        // Who has closed the form finds the result in the editor.
        if (task && isPopupOpen(PopupId.RemixFormPopup)) showResult('generate_pop_generate')
      })
    })
  }

  return (
    <AppFormProvider form={testRunForm} origin="filter">
      <div className={styles.sheet}>
        <div className={styles.header}>
          <SheetHeader
            title={i18n.get('Remix_Try_App')}
            about={i18n.get('Remix_Try_Pop_Text')}
            onClose={() => void popStack(PopupId.RemixFormPopup)}
          />
        </div>
        <div className={styles.form}>
          <LazyAppForm
            data={consumeData}
            completeFormNode={buildData}
            changeFormNode={changeFormNode}
            emptyIds={emptyIds}
            {...uploadReports}
          />
        </div>
        <GroupPhotoFacePicker {...uploadReports} />
        <footer className={styles.bar}>
          <Button size="large" block loading={isGenerating} onClick={press}>
            {i18n.get('Remix_Generate')}
            <CreditCost credits={cost} />
          </Button>
          {hasWorks && (
            <Button
              type="plain"
              icon="base-arrowRight"
              iconPosition="right"
              onClick={() => {
                tracker.action.view_result_click(filterFacts())
                showResult('view_result')
              }}
            >
              {i18n.get('Remix_View_Result')}
            </Button>
          )}
        </footer>
      </div>
    </AppFormProvider>
  )
}

function reportPress() {
  const { app_id, short_id } = appFacts()
  trackGenerateButtonClick({
    app_id,
    short_id,
    type: 'test',
    origin: 'remix',
    generate_location: 'create',
    ability_name: IMAGE_ABILITY,
    object_type: 'image',
    button_type: 'normal',
    trace_info: '',
  })
}

function reportUpload(result: string) {
  const { app_id, filter_level } = appFacts()
  const trace_info = getTraceInfo(app_id)
  if (result === 'click') tracker.action.image_upload_click({ origin: 'remix', filter_level, trace_info })
  else {
    const origin = 'remix_upload'
    tracker.action.image_upload_front({ origin, filter_level, failure_reason: result, trace_info })
  }
}
