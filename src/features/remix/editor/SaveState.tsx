import { AutoSaveRequestStatus, useBuildStore } from '#/domain/forms/builder/useBuildStore'
import { i18n } from '#/foundation/i18n/i18n'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SaveState.module.css'

/** How saving stands, said quietly in the header. */
export function SaveState() {
  const stage = useBuildStore(({ autoSaveStage }) => autoSaveStage)
  return (
    <span role="status" className={styles.state}>
      {stage === AutoSaveRequestStatus.REQUEST_LOADING && (
        <>
          <Spinner size={14} />
          {i18n.get('Build_BuildPage_Saving')}
        </>
      )}
      {stage === AutoSaveRequestStatus.REQUEST_SUCCESS && (
        <>
          <SvgIcon icon="base-check" size={14} />
          {i18n.get('Build_BuildPage_AutoSaved')}
        </>
      )}
    </span>
  )
}

/** Stands over the page for as long as something has not reached the server. */
export function UnsavedNotice() {
  const stage = useBuildStore(({ autoSaveStage }) => autoSaveStage)
  const hasUnsaved = useBuildStore(({ edits, savedEdits }) => edits !== savedEdits)
  const isOffline = stage === AutoSaveRequestStatus.NETWORK_OFFLINE
  if (!hasUnsaved || (!isOffline && stage !== AutoSaveRequestStatus.REQUEST_ERROR)) return null
  return (
    <p role="status" className={styles.notice}>
      <SvgIcon icon={isOffline ? 'base-offline' : 'base-warning'} size={16} />
      {i18n.get(isOffline ? 'Remix_Save_Offline' : 'Common_Save_Failed_Toast')}
    </p>
  )
}
