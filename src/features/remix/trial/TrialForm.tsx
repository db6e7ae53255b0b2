/*
 * Lets the maker of a remix fill in its form and start a test run, then opens the result on top of
 * the form. The component subscribes to the draft store, and `useFormSession` supplies the form,
 * the `run` function and whatever stands in the way of a run. A press is reported, may ask about a
 * repeated photo, and then runs; the answer either marks the missing fields or leads to the result
 * screen. Both the events and the result screen work from that same draft.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { useStore } from 'zustand'
import { trackGenerateButtonClick } from '#/analytics/actionReports'
import { getTraceInfo } from '#/analytics/context/loggingContext'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { useFormSession } from '#/domain/build/form/useFormSession'
import { isTesting } from '#/domain/build/isTesting'
import { hasVersionWorks } from '#/domain/build/versionWorks'
import { AppFormProvider } from '#/domain/forms/run/AppFormProvider'
import { GroupPhotoFacePicker } from '#/domain/forms/run/groupPhoto/GroupPhotoFacePicker'
import { confirmRepeatedPhoto } from '#/domain/forms/run/images/confirmRepeatedPhoto'
import type { UploadReports } from '#/domain/forms/run/images/uploadReports'
import { LazyAppForm } from '#/domain/forms/run/LazyAppForm'
import { CreditCost } from '#/domain/plans/CreditCost'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { isPopupOpen, openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { appFacts, filterFacts } from '../remixFacts'
import styles from './TrialForm.module.css'

// It opens as soon as a run has begun, whatever becomes of the line by then.
import('./TrialResult').catch(() => {})

export interface TrialFormProps {
  draft: FormDraft
  /** Where the remix began, as events name it. */
  origin?: string
}

/** The open app as others will see it. Whoever makes it tries it here. */
export function TrialForm({ draft, origin }: TrialFormProps) {
  const { form, run, obstacle } = useFormSession(draft, PaymentLocation.generateRemix)
  // `content` holds all items of the app, `runForm` what is laid out for filling in; the form
  // below needs both. Each selector picks one value, so a change elsewhere in the draft does not
  // render this sheet again.
  const items = useStore(draft, state => state.content)
  const runForm = useStore(draft, state => state.runForm)
  const cost = useStore(draft, ({ app }) => app.cost)
  const isRunning = useStore(draft, isTesting)
  const hasWorks = useStore(draft, hasVersionWorks)
  // Ids of the fields that the last attempt found empty, for the form to mark.
  const [emptyIds, setEmptyIds] = useState<string[]>([])
  const uploadReports: UploadReports = { onUploadResult: result => reportUpload(draft, result) }

  // The effect event sees the latest draft without being a dependency. With the empty list the
  // cleanup waits until the sheet goes away, instead of reporting a close after each render.
  const reportLeave = useEffectEvent(() => tracker.action.generate_pop_close(filterFacts(draft)))
  useEffect(() => () => reportLeave(), [])

  // `place` tells the event what led to the result, while the screen receives the `origin` of the
  // whole remix. The two must not be mixed up. The form stays in the stack beneath the result,
  // which is what a way back for another try relies on.
  function showResult(place: 'generate_pop_generate' | 'view_result') {
    tracker.action.result_pop_show({ ...filterFacts(draft), origin: place })
    openStack(PopupId.RemixGenResult, { draft, origin })
  }

  // The press is reported first, so it counts even if no run comes of it. With an obstacle the
  // photo question is skipped; otherwise `tryNow` is handed over as the step to take after it.
  function press() {
    reportPress(draft)
    // What is missing is said before anything is asked.
    if (obstacle) tryNow()
    else void confirmRepeatedPhoto(form.getState(), tryNow)
  }

  function tryNow() {
    // Marks from the attempt before are dropped first, or a field filled in since then would stay
    // marked until the answer.
    setEmptyIds([])
    void run({
      onAnswer({ task, refused }) {
        // A refusal can name missing fields, and those ids replace the cleared list. Only an
        // answer with a task goes on to the result.
        if (refused?.missing) setEmptyIds(refused.missing)
        // Who has closed the form finds the result in the editor.
        if (task && isPopupOpen(PopupId.RemixFormPopup)) showResult('generate_pop_generate')
      },
    })
  }

  return (
    <AppFormProvider form={form} origin="filter">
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
            data={runForm}
            completeFormNode={items}
            changeFormNode={form.getState().changeFormNode}
            emptyIds={emptyIds}
            {...uploadReports}
          />
        </div>
        <GroupPhotoFacePicker {...uploadReports} />
        <footer className={styles.bar}>
          <Button size="large" block loading={isRunning} onClick={press}>
            {i18n.get('Remix_Generate')}
            <CreditCost credits={cost} />
          </Button>
          {hasWorks && (
            <Button
              type="plain"
              icon="base-arrowRight"
              iconPosition="right"
              onClick={() => {
                // The click is reported before `showResult` reports the opening, so the events
                // keep the order of what happened.
                tracker.action.view_result_click(filterFacts(draft))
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

/**
 * Only the two ids depend on the draft. The other values are fixed for every test run from this
 * form, also when the app makes a video.
 */
function reportPress(draft: FormDraft) {
  const { app_id, short_id } = appFacts(draft)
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

/**
 * `click` means that choosing a picture has begun; any other result is passed on as
 * `failure_reason`. So `click` sends `image_upload_click` with the origin `remix`, and a result
 * `too_big` sends `image_upload_front` with the origin `remix_upload`.
 */
function reportUpload(draft: FormDraft, result: string) {
  const { app_id, filter_level } = appFacts(draft)
  const trace_info = getTraceInfo(app_id)
  if (result === 'click') tracker.action.image_upload_click({ origin: 'remix', filter_level, trace_info })
  else {
    const origin = 'remix_upload'
    tracker.action.image_upload_front({ origin, filter_level, failure_reason: result, trace_info })
  }
}
