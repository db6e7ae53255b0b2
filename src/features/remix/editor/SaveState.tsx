/*
 * Tells how saving stands, in two places: a short word with an icon, and a line for changes that
 * wait while offline. Both read the draft, and both keep their status element in the page even
 * when it is empty, so that screen readers notice when text arrives.
 */
import type { SaveStage } from '#/domain/build/Draft'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SaveState.module.css'

const SAID: Partial<Record<SaveStage, { text: TextKey; icon?: IconName }>> = {
  saving: { text: 'Build_BuildPage_Saving' },
  saved: { text: 'Build_BuildPage_AutoSaved', icon: 'base-check' },
  // Why, and what comes next, has been said when it happened.
  failed: { text: 'Build_BuildPage_UnSaved', icon: 'base-warning' },
  outdated: { text: 'Build_BuildPage_UnSaved', icon: 'base-warning' },
}

/** How saving stands, said quietly in the header. */
export function SaveState() {
  // A stage without an entry, such as 'offline', leaves the element empty; one without an icon,
  // 'saving', gets the spinner.
  const said = SAID[useFormDraft(({ saving }) => saving)]
  return (
    <span role="status" className={styles.state}>
      {said && (said.icon ? <SvgIcon icon={said.icon} size={14} /> : <Spinner size={14} />)}
      {said && i18n.get(said.text)}
    </span>
  )
}

/** For as long as changes wait for a connection. */
export function UnsavedNotice() {
  // Being offline is not enough: while edits equals savedEdits nothing waits, and no line is
  // shown.
  const isWaiting = useFormDraft(
    ({ saving, edits, savedEdits }) => saving === 'offline' && edits !== savedEdits,
  )
  return (
    <div role="status">
      {isWaiting && (
        <p className={styles.notice}>
          <SvgIcon icon="base-offline" size={16} />
          {i18n.get('Build_Save_Offline')}
        </p>
      )}
    </div>
  )
}
