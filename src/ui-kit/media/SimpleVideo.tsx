import { type ComponentProps, type ReactNode, type SyntheticEvent, useState } from 'react'
import { platform } from '#/foundation/platform/platform'
import { classNames } from '#/ui-kit/classNames'
import styles from './SimpleVideo.module.css'

const PLACEHOLDER = <div className={styles.placeholder} />

export interface SimpleVideoProps extends ComponentProps<'video'> {
  /** Covers the video until its first frame is there. */
  loadingRender?: ReactNode
  wrapperClassName?: string
}

/** A video that shows its first frame as a still, or plays by itself inside the host app. */
export function SimpleVideo({
  loadingRender = PLACEHOLDER,
  onLoadedData,
  wrapperClassName,
  autoPlay = false,
  ...rest
}: SimpleVideoProps) {
  const [isLoading, setIsLoading] = useState(true)

  function showFirstFrame(event: SyntheticEvent<HTMLVideoElement>) {
    onLoadedData?.(event)
    if (!autoPlay) {
      event.currentTarget.pause()
      event.currentTarget.currentTime = 0
    }
    setIsLoading(false)
  }

  return (
    <div className={classNames(styles.wrapper, wrapperClassName)}>
      <video
        {...(platform.isInApp && { autoPlay: true, muted: true })}
        {...rest}
        onLoadedData={showFirstFrame}
      />
      <div className={classNames(styles.cover, !isLoading && styles.gone)}>{loadingRender}</div>
    </div>
  )
}
