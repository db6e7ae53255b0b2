/*
 * Draws one picture of the app with a button to replace it. The item's kind chooses the badge, the
 * button's label and the type in the event. A replacement under way is found in the draft's coming
 * under the item's id: as long as it is there, it is shown instead of the old picture, with the
 * loading overlay on top.
 */
import { tracker } from '#/analytics/tracker'
import { useFormDraft } from '#/domain/build/form/formDraft'
import { itemPictureUrl, type PictureItem } from '#/domain/build/form/itemPictureUrl'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { LoadingOverlay } from '#/ui-kit/feedback/LoadingOverlay'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { CHANGE_TITLES, type PictureKind, pictureKind } from '../pictures/pictureKind'
import { EditCard } from './EditCard'
import styles from './PictureCard.module.css'

/**
 * A kind without an entry gets no badge.
 */
const BADGES: Partial<Record<PictureKind, IconName>> = {
  presetphoto: 'base-customface',
  groupphoto: 'base-user',
}

/** A picture that the app borrows from. */
export function PictureCard({ item }: { item: PictureItem }) {
  const draft = useFormDraft()
  const appId = useFormDraft(({ app }) => app.id)
  // Undefined unless a new picture for this very item is on its way; both the source and the
  // overlay depend on that.
  const coming = useFormDraft(state => state.coming[item.id])
  const kind = pictureKind(item)
  const badge = BADGES[kind]

  function change() {
    tracker.action.image_change_click({ app_id: appId, type: kind })
    openStack(PopupId.editReference, { draft, id: item.id })
  }

  return (
    <EditCard action={i18n.get('Remix_Change_Button')} label={i18n.get(CHANGE_TITLES[kind])} onEdit={change}>
      <BaseImage
        // A new one is seen as soon as it is chosen.
        src={coming ?? itemPictureUrl(item, appId)}
        alt={item.title}
        loader
        opacityAnimation
        className={styles.picture}
      />
      {badge && <SvgIcon icon={badge} size={14} className={styles.badge} />}
      <LoadingOverlay isLoading={coming !== undefined} overlayOpacity={0.4} />
    </EditCard>
  )
}
