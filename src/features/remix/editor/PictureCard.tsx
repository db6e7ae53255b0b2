import { tracker } from '#/analytics/tracker'
import { itemPictureUrl, type PictureItem } from '#/domain/build/itemPictureUrl'
import { useBuildStore } from '#/domain/build/useBuildStore'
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

const BADGES: Partial<Record<PictureKind, IconName>> = {
  presetphoto: 'base-customface',
  groupphoto: 'base-user',
}

/** A picture that the app borrows from. */
export function PictureCard({ item }: { item: PictureItem }) {
  const appId = useBuildStore(state => state.appId)
  const kind = pictureKind(item)
  const badge = BADGES[kind]
  const isChanging = item.type === 'cnet' ? item.isUploading : item.isProcessing

  function change() {
    tracker.action.image_change_click({ app_id: appId, type: kind })
    openStack(PopupId.editReference, { id: item.id })
  }

  return (
    <EditCard action={i18n.get('Remix_Change_Button')} label={i18n.get(CHANGE_TITLES[kind])} onEdit={change}>
      <BaseImage
        src={itemPictureUrl(item, appId)}
        alt={item.title}
        loader
        opacityAnimation
        className={styles.picture}
      />
      {badge && <SvgIcon icon={badge} size={14} className={styles.badge} />}
      <LoadingOverlay isLoading={isChanging} overlayOpacity={0.4} />
    </EditCard>
  )
}
