/*
 * Shows an avatar as a button that lets the user pick another picture. A picked file is
 * compressed, turned into a preview and then handed to the parent, which does the saving. The
 * preview is kept here together with the avatar it stands in for, so it gives way by itself when
 * the parent passes a new one.
 */
import { useState } from 'react'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { compressImage } from '#/foundation/media/compressImage'
import { fileToDataUrl } from '#/foundation/media/digestFile'
import { Toast } from '#/foundation/util/Toast'
import { ACCEPTED_MIME_TYPES } from '#/ui-kit/controls/acceptedMimeTypes'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './AvatarPicker.module.css'

interface AvatarPickerProps {
  avatarSrc?: string
  userName?: string
  userId?: string
  size?: number
  disabled?: boolean
  /** Gets the picked picture, made small enough to send. */
  onChange: (file: File) => void
}

/** Shows the avatar; a tap chooses another one. */
export function AvatarPicker({
  avatarSrc = '',
  userName,
  userId,
  size = 120,
  disabled = false,
  onChange,
}: AvatarPickerProps) {
  // A picked picture holds until the saved avatar changes.
  const [picked, setPicked] = useState({ preview: '', replaces: '' })
  // With `a.png` saved, a pick stores `a.png` in `replaces` and the preview shows. Once saving
  // turns `avatarSrc` into `b.png`, the two differ and the saved picture shows, with no effect to
  // reset the state.
  const shownSrc = picked.preview && picked.replaces === avatarSrc ? picked.preview : avatarSrc

  // Catches its own failures, so the caller can start it without waiting for the result.
  async function show(file: File) {
    try {
      const small = await compressImage({ file })
      // A data URL holds the picture itself and, unlike an object URL, needs no release.
      setPicked({ preview: await fileToDataUrl(small), replaces: avatarSrc })
      // Comes last: when compressing or reading fails, the parent hears nothing and the old avatar
      // stays.
      onChange(small)
    } catch (error) {
      logger.error(LogCategory.PERSONAL, 'avatar not read', error)
      Toast.error(i18n.get('Common_Try_Later_Toast'))
    }
  }

  return (
    <button
      type="button"
      className={styles.picker}
      aria-label={i18n.get('Profile_Editprofile_Button')}
      disabled={disabled}
      onClick={() => takePhoto(file => void show(file), { accept: ACCEPTED_MIME_TYPES.plainImage })}
    >
      <UserAvatar size={size} imageSrc={shownSrc} name={userName} userId={userId} />
      <PictureBadge size={36} className={styles.change}>
        <SvgIcon icon="base-camera" size={20} />
      </PictureBadge>
    </button>
  )
}
