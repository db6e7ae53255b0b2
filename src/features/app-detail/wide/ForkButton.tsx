/*
 * Offers a copy of an app and opens it in the editor that suits its kind. The app's kind picks the
 * editor, and three checks then decide whether the button is there at all. A click passes through
 * the login check before the copying starts, and the button shows a spinner until the copying has
 * come to its end.
 */
import { useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useUserStore } from '#/account/useUserStore'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { copyIntoEditor } from '#/domain/apps/remix/copyIntoEditor'
import { invitesCreators } from '#/domain/apps/remix/invitesCreators'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { isScreenBuilt } from '#/navigation/screens'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import styles from './AppHead.module.css'
import { canFork } from './canFork'

/** Gives the user a copy of the app, and opens it in its editor. */
export function ForkButton({ card }: { card: AppCardData }) {
  const isOwn = useUserStore(state => state.getIsMyself(card.user?.userId))
  const [isCopying, setIsCopying] = useState(false)
  // The editor is chosen before the checks below because one of them asks whether that very
  // editor's screen is built.
  const editor = isNodeApp(card.resource) ? PopupId.WorkflowBuilder : PopupId.FormBuilder
  // Comes after the hooks, which React needs to be called in the same order on every render. Whose
  // app it is matters to canFork just for apps with a vipTag.
  if (!invitesCreators() || !isScreenBuilt(editor) || !canFork(card, isOwn)) return null

  async function copy() {
    // Set before the waiting begins, so that the button shows the copying from the click on.
    setIsCopying(true)
    await copyIntoEditor(card, 'detail_page')
    setIsCopying(false)
  }

  return (
    <Tooltip content={i18n.get('ImageDetails_Fork_Descibe')} position="bottom">
      <Button
        type="secondary"
        size="small"
        icon="base-remix"
        loading={isCopying}
        className={TrackClickClass.LOGIN_FORK}
        onClick={() => requireLogin('none', () => void copy())}
      >
        {i18n.get('Business_Fork_Action')}
        {card.forkTotal > 0 && (
          <span className={styles.count}>
            {' '}
            <CompactNumber num={card.forkTotal} />
          </span>
        )}
      </Button>
    </Tooltip>
  )
}
