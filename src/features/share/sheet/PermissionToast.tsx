import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './PermissionToast.module.css'

/** Says who can see an app from now on. */
export function PermissionToast({ isPrivate }: { isPrivate: boolean }) {
  return (
    <span className={styles.toast}>
      <SvgIcon icon={isPrivate ? 'base-lock' : 'base-eye'} size={20} />
      {i18n.get(isPrivate ? 'AppDetail_Permissions_Toast1' : 'AppDetail_Permissions_Toast2')}
    </span>
  )
}
