import { AutoSaveRequestStatus, useBuildStore } from '#/domain/build/useBuildStore'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SaveState.module.css'

const { REQUEST_LOADING, REQUEST_SUCCESS, REQUEST_ERROR, NETWORK_OFFLINE } = AutoSaveRequestStatus

const SAID: Partial<Record<AutoSaveRequestStatus, { text: TextKey; icon?: IconName }>> = {
  [REQUEST_LOADING]: { text: 'Build_BuildPage_Saving' },
  [REQUEST_SUCCESS]: { text: 'Build_BuildPage_AutoSaved', icon: 'base-check' },
  // Why, and what comes next, has been said when it happened.
  [REQUEST_ERROR]: { text: 'Build_BuildPage_UnSaved', icon: 'base-warning' },
}

/** How saving stands, said quietly in the header. */
export function SaveState() {
  const said = SAID[useBuildStore(({ autoSaveStage }) => autoSaveStage)]
  return (
    <span role="status" className={styles.state}>
      {said && (said.icon ? <SvgIcon icon={said.icon} size={14} /> : <Spinner size={14} />)}
      {said && i18n.get(said.text)}
    </span>
  )
}

/** For as long as changes wait for a connection. */
export function UnsavedNotice() {
  const isWaiting = useBuildStore(
    ({ autoSaveStage, edits, savedEdits }) => autoSaveStage === NETWORK_OFFLINE && edits !== savedEdits,
  )
  return (
    <div role="status">
      {isWaiting && (
        <p className={styles.notice}>
          <SvgIcon icon="base-offline" size={16} />
          {i18n.get('Remix_Save_Offline')}
        </p>
      )}
    </div>
  )
}
