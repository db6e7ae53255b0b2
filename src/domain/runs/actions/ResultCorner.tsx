/*
 * Lays share and download buttons over a result. Both act on the better copy, while the share
 * event and the choice of download menu go by the result itself. The download button has no click
 * handler of its own: `DownloadMenu` either gives it one that saves at once or wraps it in a menu,
 * whose entry for the marked file calls the same `onSave`.
 */
import type { ReactNode } from 'react'
import { reportSharePress } from '#/domain/share/reportSharePress'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { Button } from '#/ui-kit/controls/Button'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { betterOf } from '../model/readPairs'
import type { Result } from '../model/readResult'
import { DownloadMenu } from './DownloadMenu'
import styles from './ResultCorner.module.css'
import { type SaveOrigin, saveResult } from './saveResult'
import { shareResult } from './shareResult'

interface ResultCornerProps {
  result: Result
  /** Where it stands, as events name it. */
  origin: SaveOrigin
  /** What nobody else can open yet can't be shared. */
  isShareable?: boolean
  /** Stands first. */
  children?: ReactNode
}

/** Share and save, in the corner of a result. */
export function ResultCorner({ result, origin, isShareable = true, children }: ResultCornerProps) {
  const shown = betterOf(result)
  // Serves as tooltip and as accessible name, since the button shows nothing but an icon.
  const share = i18n.get(
    result.isVideo ? 'Business_ShareThisVideo_Tooltip' : 'Business_ShareThisImage_Tooltip',
  )
  const save = i18n.get('Business_DownloadFree_Tooltip')

  function press() {
    const { id, appId, appInfo } = result
    // To that event, a task's card shares the app.
    const pictureId = origin === 'task' ? undefined : id
    // Reports the ids of the result, not those of the copy that is shared below. With the origin
    // 'task' only the app is named; any other origin adds the result's `id`.
    reportSharePress(origin, { id: appId, name: appInfo?.name, form: appInfo?.form }, pictureId)
    shareResult(shown, false, origin)
  }

  return (
    <div className={styles.corner}>
      {children}
      {isShareable && (
        <Tooltip content={share}>
          <Button type="shadow" size="small" icon="base-share" aria-label={share} onClick={press} />
        </Tooltip>
      )}
      <DownloadMenu picture={result} position="br" onSave={() => void saveResult(shown, origin)}>
        <Button
          type="shadow"
          size="small"
          icon="base-download"
          aria-label={save}
          className={TrackClickClass.LOGIN_DOWNLOAD}
        />
      </DownloadMenu>
    </div>
  )
}
