/*
 * Shows an app as a cover with its name and starts the photo flow on a tap. `runOnPhoto` drives
 * the busy state through the setter it is given.
 */
import { type MouseEvent, useState } from 'react'
import { captureLabelFromClick } from '#/analytics/context/trackRecorder'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import styles from './PhotoSceneCard.module.css'
import { runOnPhoto } from './runOnPhoto'
import { SceneCover } from './SceneCover'
import { ID_PHOTO, type SceneKind } from './sceneKinds'

/** An app that needs one photo: a tap asks for it and runs the app. */
export function PhotoSceneCard({ item, kind }: { item: UserSceneItem; kind: SceneKind }) {
  const [isBusy, setIsBusy] = useState(false)

  function press(event: MouseEvent) {
    // Stays ahead of `runOnPhoto`, which reads the tag context for its first event.
    captureLabelFromClick(event)
    // While a photo is under way further taps start nothing, so one card can't launch two uploads.
    if (!isBusy) runOnPhoto(item.resource, kind, setIsBusy)
  }

  return (
    <button type="button" className={styles.card} aria-busy={isBusy || undefined} onClick={press}>
      <SceneCover item={item} isLooped={kind !== ID_PHOTO} className={styles.cover}>
        {isBusy && (
          <span className={styles.busy}>
            <Spinner size={28} color="currentColor" />
          </span>
        )}
      </SceneCover>
      <bdi className={styles.name}>{item.resource.name}</bdi>
    </button>
  )
}
