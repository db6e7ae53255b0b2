/*
 * Builds the menu on an owner's app card and picks its entries by the state of the app. A
 * published app can be pinned and unpublished, any other can be deleted, so here a published app
 * has to be unpublished before deletion is offered. Editing opens a new tab, and the remaining
 * actions are handed to `ownAppActions`.
 */
import { loggingEvent } from '#/analytics/loggingEvent'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { PUBLISHED } from '#/foundation/api/records/published'
import { i18n } from '#/foundation/i18n/i18n'
import { openInNewTab } from '#/foundation/i18n/localeNavigation'
import { PopupId } from '#/foundation/popupIds'
import { addressOf, isScreenBuilt } from '#/navigation/screens'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './OwnAppMenu.module.css'
import { askToDelete, askToUnpublish, isPinned, switchPin } from './ownAppActions'
import { useProfilePageStore } from './useProfilePageStore'

/** What owners do with an app of theirs. */
export function OwnAppMenu({ app }: { app: AppCardData }) {
  const refresh = useProfilePageStore(state => state.refreshApps)
  const { resource } = app
  const isPublished = resource.state === PUBLISHED
  // Used both for the address in `edit` and for hiding the entry, so the entry shown and the
  // screen opened always belong together.
  const editor = isNodeApp(resource) ? PopupId.WorkflowBuilder : PopupId.FormBuilder

  function edit() {
    // The short id goes in under both names, so that one call serves either editor. Without an
    // address nothing opens and no event is logged.
    const address = addressOf(editor, { appId: resource.shortId, appBuildId: resource.shortId })
    if (!address) return
    openInNewTab(address)
    void loggingEvent('app_edit_click', { appid: resource.shortId, app_id: resource.id })
  }

  return (
    <DropdownMenu
      position="br"
      entries={[
        {
          key: 'edit',
          title: i18n.get('Profile_AppCard_Edit_HoverAct'),
          isHidden: !isScreenBuilt(editor),
          onSelect: edit,
        },
        {
          key: 'pin',
          title: i18n.get(isPinned(app) ? 'Profile_Unpin_Action' : 'Profile_Pin_Action'),
          isHidden: !isPublished,
          // Pinning and unpublishing are given `refresh`, the store's way to reload the apps.
          // Deletion below gets only the app.
          onSelect: () => void switchPin(app, refresh),
        },
        {
          key: 'unpublish',
          title: i18n.get('Business_UnPublish_Action'),
          isHidden: !isPublished,
          onSelect: () => askToUnpublish(app, refresh),
        },
        {
          key: 'delete',
          title: i18n.get('Profile_AppCard_Delete_HoverAct'),
          isHidden: isPublished,
          isDanger: true,
          onSelect: () => askToDelete(app),
        },
      ]}
    >
      <button type="button" className={styles.button} aria-label={i18n.get('Business_More_Action')}>
        <SvgIcon icon="base-more" size={16} />
      </button>
    </DropdownMenu>
  )
}
