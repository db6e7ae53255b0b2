/*
 * Shows the name of a publication above a line with its run count, its publish date and, for the
 * owner of a private app, a lock mark. It keeps no state and takes all but the ownership from the
 * app it is given.
 */
import { useIsMyself } from '#/account/useUserStore'
import { isPrivateApp } from '#/domain/apps/model/appAudience'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { DateTime } from '#/foundation/util/DateTime'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './AppFacts.module.css'

/** An app's name, and how much it is used. */
export function AppFacts({ app }: { app: Publication }) {
  // A missing user is passed on as undefined. A missing useTotal is shown as 0, while a missing
  // publishDate drops its part of the line.
  const isOwn = useIsMyself(app.user?.userId)
  return (
    <div className={styles.facts}>
      <h1 className={styles.name}>
        <bdi>{app.name}</bdi>
      </h1>
      <p className={styles.line}>
        <span>{runCountLabel(formatCompactNumber(Number(app.useTotal ?? 0)))}</span>
        {app.publishDate && <span>{new DateTime(app.publishDate).show()}</span>}
        {isPrivateApp(app) && isOwn && (
          <span className={styles.private}>
            <SvgIcon icon="base-lock" size={14} />
            {i18n.get('Remix_Publish_Permissions2')}
          </span>
        )}
      </p>
    </div>
  )
}
