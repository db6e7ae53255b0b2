/*
 * Draws a camera icon above or beside the upload text in a plain span; it has no click handler of
 * its own, so the element around it must supply one.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './UploadEntryButton.module.css'

interface UploadEntryButtonProps {
  className?: string
  iconClassName?: string
}

/** What stands in a picture's place while there is none. */
export function UploadEntryButton({ className, iconClassName }: UploadEntryButtonProps) {
  return (
    <span className={classNames(styles.entry, className)}>
      <SvgIcon icon="base-camera" size={24} className={iconClassName} />
      {i18n.get('PostDetails_Upload_Button')}
    </span>
  )
}
