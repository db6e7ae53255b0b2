/*
 * Draws an app's poster from a share detail: its first sample as cover and coloured ground, with
 * the app's name, author and run count below. Without an app or a sample it draws nothing, and the
 * card around it keeps just its footer.
 */
import { AppSampleCover } from '#/domain/apps/cover/AppSampleCover'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import type { ShareDetail } from '#/domain/share/shareRecords'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './AppPoster.module.css'

const AVATAR_PX = 16

/** What an app makes of what, on the colours of its own picture. */
export function AppPoster({ data: { appData, userInfo } }: { data: ShareDetail }) {
  // An empty list gives undefined here, which the next check catches.
  const sample = appData?.samples.at(0)
  if (!appData || !sample) return null
  // The user named in the share detail goes before the app's own, and name, picture and id come
  // from the same one.
  const { userImage, userName, userId } = userInfo ?? appData.user
  return (
    <div className={styles.app}>
      <ColorBackdrop src={sample.coverImage || sample.sampleImg} className={styles.ground} />
      <AppSampleCover image={sample} data={appData} className={styles.cover} />
      <div className={styles.words}>
        <h2 className={styles.name}>{appData.resource.name}</h2>
        <div className={styles.facts}>
          <UserAvatar size={AVATAR_PX} imageSrc={userImage} name={userName} userId={userId} />
          <span className={styles.author}>{userName}</span>
          <span>{runCountLabel(formatCompactNumber(appData.useTotal))}</span>
        </div>
      </div>
    </div>
  )
}
