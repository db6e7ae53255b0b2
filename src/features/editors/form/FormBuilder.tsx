/*
 * Opens one form draft for the given id and builds the editor page around it. The bar and the
 * preview get the draft as a prop and the cards read it from context, so an edit in the column
 * reaches the preview through the shared store. A trial run in the preview goes back through the
 * same draft, which has its open answers filled in first. Until a draft or a failure arrives, the
 * outline stands in for the page.
 */
import { useStore } from 'zustand'
import { PaymentLocation } from '#/analytics/purchases/commercialTracking'
import { CARDS, type FormDraft, FormDraftContext, formKind } from '#/domain/build/form/formDraft'
import { useFormSession } from '#/domain/build/form/useFormSession'
import { useOpenDraft } from '#/domain/build/useOpenDraft'
import { renameItem } from '#/domain/forms/model/changeItems'
import type { ApplicationId, ShortId } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { AppNameField } from '../parts/frame/AppNameField'
import { EditorBar } from '../parts/frame/EditorBar'
import { EditorFailure } from '../parts/frame/EditorFailure'
import { SaveMark } from '../parts/frame/SaveMark'
import { AppPreview } from '../parts/preview/AppPreview'
import { EmptyPreview } from '../parts/preview/EmptyPreview'
import { PublishButton } from '../parts/publish/PublishButton'
import { ApiButton } from './ApiButton'
import { answerAsWritten } from './answerAsWritten'
import styles from './FormBuilder.module.css'
import { FormBuilderOutline, WayOut } from './FormBuilderOutline'
import { FormColumn } from './FormColumn'
import { HelpMenu } from './HelpMenu'
import { useUpgradeNotice } from './useUpgradeNotice'

/** Where an app is made from a form: what people fill in on one side, the app as they will see it on the other. */
export function FormBuilder({ appBuildId }: { appBuildId?: ApplicationId | ShortId }) {
  const { draft, failure, retry } = useOpenDraft(formKind, { appId: appBuildId, address: '/build' })
  // With neither a draft nor a failure, loading is still going on. A failure falls through to the
  // page below, where the bar keeps its way out and the error with its retry takes the place of
  // the columns, even if a draft is there too.
  if (!draft && !failure) return <FormBuilderOutline />
  return (
    <div className={styles.page}>
      <EditorBar
        start={<WayOut />}
        middle={draft && <Title draft={draft} />}
        end={draft && <ApiButton draft={draft} />}
      />
      {failure && <EditorFailure reason={failure} onRetry={retry} />}
      {draft && !failure && (
        <div className={styles.columns}>
          <FormDraftContext value={draft}>
            <div className={styles.items}>
              <FormColumn />
            </div>
            <Preview draft={draft} />
          </FormDraftContext>
        </div>
      )}
    </div>
  )
}

const Title = ({ draft }: { draft: FormDraft }) => (
  <>
    <AppNameField draft={draft} mark={<SaveMark draft={draft} isShort />} />
    <PublishButton draft={draft} />
  </>
)

/**
 * Its hooks need a draft, and as a component of its own it mounts only once there is one and no
 * failure. FormBuilder renders before that and could not call them conditionally.
 */
function Preview({ draft }: { draft: FormDraft }) {
  // Not before the app has its address: what closes over it leads back there.
  useUpgradeNotice()
  const isFork = useStore(draft, ({ app }) => app.forkFromId !== undefined)
  const items = useStore(draft, state => state.content)
  const session = useFormSession(draft, isFork ? PaymentLocation.generateFork : PaymentLocation.generateBuild)
  return (
    <AppPreview
      draft={draft}
      session={{
        ...session,
        // Has to stand after the spread, or the session's own run would win. The open answers are
        // filled in before the run starts; the other way round it would begin while they were
        // still blank.
        run(options) {
          answerAsWritten(draft)
          return session.run(options)
        },
      }}
      items={items}
      rename={change => draft.change(present => renameItem(present, change), 'step', CARDS)}
      className={styles.preview}
      end={<HelpMenu />}
    >
      <EmptyPreview title={i18n.get('Build_BuildPage_PreviewApp_Placeholder1')}>
        <span>{i18n.get('Build_BuildPage_PreviewApp_Placeholder2')}</span>
        <span>{i18n.get('Build_BuildPage_PreviewApp_Placeholder3')}</span>
      </EmptyPreview>
    </AppPreview>
  )
}
