import { useState } from 'react'
import type { SaveOrigin } from '#/domain/runs/actions/saveResult'
import type { Result } from '#/domain/runs/model/readResult'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import type { ContainerParams } from '#/navigation/ScreenParams'
import { Button } from '#/ui-kit/controls/Button'
import { ViewerRoom } from './ViewerRoom'
import styles from './ViewerRoom.module.css'

interface ResultViewerProps extends Pick<ContainerParams, 'wrapperAnim'> {
  /** A list of results, as it was when one of them was opened. */
  images: Result[]
  /** The one to begin with, also by its enhanced copy. */
  imageId: Id
  origin?: SaveOrigin
}

/** One result of a list on its own. Arrows beside it lead on, and there are none at the ends. */
export function ResultViewer({ images, imageId, origin = 'history', wrapperAnim }: ResultViewerProps) {
  const [index, setIndex] = useState(() =>
    Math.max(
      0,
      images.findIndex(({ id, enhanced }) => id === imageId || enhanced?.id === imageId),
    ),
  )
  const renderArrow = (step: -1 | 1) =>
    images[index + step] ? (
      <Button
        type="dark_secondary"
        size="large"
        icon={step < 0 ? 'base-arrowLeft' : 'base-arrowRight'}
        aria-label={i18n.get(step < 0 ? 'Imagedetail_Previous_Tip' : 'Imagedetail_Toggle_Tip')}
        className={styles.arrow}
        onClick={() => setIndex(index + step)}
      />
    ) : (
      <span className={styles.arrow} />
    )
  return (
    <ViewerRoom
      images={images}
      index={index}
      origin={origin}
      onMove={setIndex}
      from={wrapperAnim}
      before={renderArrow(-1)}
      after={renderArrow(1)}
    />
  )
}
