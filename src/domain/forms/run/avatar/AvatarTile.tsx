/*
 * Draws one avatar as a tile, with a spinner over it while it is being made and a delete badge in
 * delete mode. It holds no state: the owner passes the mode and gets the presses back through the
 * two callbacks.
 */
import type { DigitalAvatar } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { digitalAvatarCoverUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import styles from './DigitalAvatarSelector.module.css'

interface AvatarTileProps {
  avatar: DigitalAvatar
  isChosen?: boolean
  isDeleteMode?: boolean
  /** The server is being asked whether it can be deleted. */
  isChecked?: boolean
  /**
   * Without it the tile is disabled and only shows the avatar, as in the question before a
   * deletion.
   */
  onPick?: () => void
  onDelete?: () => void
}

export function AvatarTile({ avatar, isChosen, isDeleteMode, isChecked, onPick, onDelete }: AvatarTileProps) {
  // An avatar in work has no delete badge, and its tile is disabled in delete mode. Outside that
  // mode it can still be picked.
  const isInWork = avatar.state === 0
  return (
    <div className={styles.cell}>
      <PictureTile
        src={cdnImageUrl(digitalAvatarCoverUrl(avatar.id), { resize: '100' })}
        isChosen={isChosen}
        aria-label={i18n.get('Build_BuildPage_DigitalAvatar')}
        aria-pressed={isChosen}
        disabled={!onPick || (isDeleteMode && isInWork)}
        onClick={() => onPick?.()}
      />
      {isInWork && <Spinner className={styles.inWork} size={28} color="white" />}
      {isDeleteMode && !isInWork && (
        <PictureBadge
          className={styles.delete}
          aria-label={i18n.get('Common_Delete_Action')}
          disabled={isChecked}
          onClick={onDelete}
        >
          {isChecked ? <Spinner size={12} color="white" /> : <SvgIcon icon="base-minus" size={14} />}
        </PictureBadge>
      )}
    </div>
  )
}
