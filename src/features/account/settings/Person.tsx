/*
 * Shows the avatar, name and, if there is one, email from the user store, and nothing at all
 * without a name. `bdi` keeps a name in a right-to-left script from reordering the text around it.
 */
import { useUserStore } from '#/account/useUserStore'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './Person.module.css'

const AVATAR_PX = 52

/** Whose settings they are. */
export function Person() {
  const { userId, userName, userImage, email } = useUserStore(state => state.userState)
  if (!userName) return null
  return (
    <div className={styles.person}>
      <UserAvatar size={AVATAR_PX} imageSrc={userImage} name={userName} userId={userId} />
      <div className={styles.words}>
        <bdi className={styles.name}>{userName}</bdi>
        {email && <bdi className={styles.address}>{email}</bdi>}
      </div>
    </div>
  )
}
