import { useId } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Switch } from '#/ui-kit/controls/Switch'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import styles from './UserUploadSwitch.module.css'

interface UserUploadSwitchProps {
  /** The creator's own picture or film stays; otherwise people bring theirs. */
  isLock: boolean
  changeLockMode: (isLock: boolean) => void
  /** What is on its way would come to people as theirs. */
  isUploading?: boolean
  /** People have to be left something. */
  isLastUserUpload?: boolean
  /** There is no room for its words. */
  isBare?: boolean
}

/** Who brings the picture: the creator, or the people who use the app. */
export function UserUploadSwitch({
  isLock,
  changeLockMode,
  isUploading,
  isLastUserUpload,
  isBare,
}: UserUploadSwitchProps) {
  const labelId = useId()
  const isFixed = isLastUserUpload && !isLock
  const label = i18n.get('Build_BuildPage_UserUpload_Tab')
  return (
    <div className={styles.row}>
      <Tooltip content={isFixed && i18n.get('FormV2_Group_Photo_OneUpload_Tooltip')}>
        <Switch
          isSmall
          id={labelId}
          checked={!isLock}
          disabled={isUploading}
          aria-disabled={isFixed}
          aria-label={label}
          onChange={isOn => isFixed || changeLockMode(!isOn)}
        />
      </Tooltip>
      {!isBare && (
        <label htmlFor={labelId} className={styles.label}>
          {label}
        </label>
      )}
    </div>
  )
}
