import {
  type ComponentProps,
  type CSSProperties,
  type ReactNode,
  type Ref,
  type SyntheticEvent,
  useState,
} from 'react'
import { logger } from '#/foundation/log/logger'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './BaseImage.module.css'
import { letGoOfPicture } from './letGoOfPicture'
import { retryOnline } from './retryOnline'
import { TransparencyBackdrop } from './TransparencyBackdrop'

/** Broken pictures are common and nobody's error: this word keeps them out of the error reports. */
const LOG_CATEGORY = 'picture'

const LOADING_VIEW = <span className={classNames(styles.cover, 'common_skeleton_gradient')} />
const ERROR_VIEW = (
  <span className={classNames(styles.cover, styles.broken)}>
    <SvgIcon icon="base-imageFailed" size={36} />
  </span>
)

export interface BaseImageProps extends Omit<ComponentProps<'img'>, 'ref'> {
  imgClass?: string
  imgStyle?: CSSProperties
  /** Shows `loadingComponent` until the picture is there. */
  loader?: boolean
  loadingComponent?: ReactNode
  errorComponent?: ReactNode
  /** Lets the picture appear softly once it has loaded. */
  opacityAnimation?: boolean
  /** Tile size in px of a checkerboard behind PNG pictures; 0 for none. */
  transparentBackground?: number
  ref?: Ref<HTMLDivElement>
}

/** A picture in a box. Size the box, with `className` or `style`, and nothing moves when the picture arrives. */
export function BaseImage({
  src,
  alt,
  className,
  style,
  imgClass,
  imgStyle,
  loading = 'lazy',
  loader = false,
  loadingComponent = LOADING_VIEW,
  errorComponent = ERROR_VIEW,
  opacityAnimation = false,
  transparentBackground = 0,
  onLoad,
  onError,
  ref,
  ...rest
}: BaseImageProps) {
  const [state, setState] = useState<'loading' | 'loaded' | 'failed'>('loading')

  function finish(event: SyntheticEvent<HTMLImageElement>) {
    onLoad?.(event)
    setState('loaded')
  }

  function fail(event: SyntheticEvent<HTMLImageElement>) {
    logger.error(LOG_CATEGORY, 'A picture did not load', src)
    onError?.(event)
    retryOnline(event)
    setState('failed')
  }

  return (
    <div ref={ref} className={classNames(styles.box, className)} style={style}>
      <img
        {...rest}
        ref={letGoOfPicture}
        src={src || undefined}
        alt={alt ?? ''}
        loading={loading}
        className={classNames(styles.image, imgClass)}
        style={{ opacity: opacityAnimation && state !== 'loaded' ? 0 : 1, ...imgStyle }}
        onLoad={finish}
        onError={fail}
      />
      {loader && state === 'loading' && loadingComponent}
      {state === 'failed' && errorComponent}
      <TransparencyBackdrop
        show={transparentBackground > 0 && Boolean(src?.includes('.png'))}
        size={transparentBackground}
      />
    </div>
  )
}
