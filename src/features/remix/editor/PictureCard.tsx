import { tracker } from '#/analytics/tracker'
import { itemPictureUrl } from '#/domain/forms/builder/itemPictureUrl'
import { useBuildStore } from '#/domain/forms/builder/useBuildStore'
import { type FormItemOf, isPositionCnet } from '#/domain/forms/model/FormItem'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { LoadingOverlay } from '#/ui-kit/feedback/LoadingOverlay'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import { EditCard } from './EditCard'
import styles from './PictureCard.module.css'

export type OwnPicture = FormItemOf<'cnet' | 'groupPhoto'>

const KINDS = {
  reference: { label: 'Remix_Change_Reference_Image', badge: undefined },
  presetphoto: { label: 'Remix_Change_Fixed_Face', badge: 'base-customface' },
  groupphoto: { label: 'Remix_Change_Group_Photo', badge: 'base-user' },
} satisfies Record<string, { label: TextKey; badge?: IconName }>

function kindOf(item: OwnPicture): keyof typeof KINDS {
  if (item.type === 'groupPhoto') return 'groupphoto'
  return isPositionCnet(item) ? 'presetphoto' : 'reference'
}

/** A picture that the app borrows from. */
export function PictureCard({ item }: { item: OwnPicture }) {
  const appId = useBuildStore(state => state.appId)
  const kind = kindOf(item)
  const { label, badge } = KINDS[kind]
  const isChanging = item.type === 'cnet' ? item.isUploading : item.isProcessing

  function change() {
    tracker.action.image_change_click({ app_id: appId, type: kind })
    openStack(PopupId.editReference, { id: item.id })
  }

  return (
    <EditCard action={i18n.get('Remix_Change_Button')} label={i18n.get(label)} onEdit={change}>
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
