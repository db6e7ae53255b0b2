/*
 * Draws the view for a place with nothing in it: a picture chosen by `type`, then a title, a
 * detail and a button, each left out when it isn't wanted. It keeps no state and shares its
 * stylesheet with `ErrorView`. Callers adjust the parts through class and style props.
 */
import type { CSSProperties, ReactNode } from 'react'
import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './ErrorView.module.css'

/**
 * The keys are the values `type` may take, so a new picture here is at once a new type.
 */
const PICTURES = {
  Content: brandResources.image.Pemby_Post_Empty,
  Application: brandResources.image.Pemby_App_Empty,
  Image: brandResources.image.Pemby_Task_Empty,
  Search: brandResources.image.Pemby_Search_Empty,
  Style: brandResources.image.Pemby_Liked_Empty,
}

interface EmptyStateProps {
  type?: keyof typeof PICTURES
  /**
   * Width and height of the square picture in pixels; `imageStyle` is spread after them and may
   * override either.
   */
  imageSize?: number
  /** The title. */
  contain?: ReactNode
  detail?: ReactNode
  /**
   * On unless switched off: a caller that passes neither this nor `onClick` gets a button that
   * does nothing when pressed.
   */
  hasButton?: boolean
  buttonText?: string
  onClick?: () => void
  backgroundColor?: string
  /**
   * Spread after `backgroundColor`, so a colour in here wins over that prop.
   */
  backgroundStyle?: CSSProperties
  containClass?: string
  containStyle?: CSSProperties
  detailStyle?: CSSProperties
  imageClass?: string
  imageStyle?: CSSProperties
}

export function EmptyState({
  type = 'Content',
  imageSize = 200,
  contain,
  detail,
  hasButton = true,
  buttonText = i18n.get('Build_BuildPage_Example'),
  onClick,
  backgroundColor,
  backgroundStyle,
  containClass,
  containStyle,
  detailStyle,
  imageClass,
  imageStyle,
}: EmptyStateProps) {
  return (
    <div className={styles.box} style={{ backgroundColor, ...backgroundStyle }}>
      <BaseImage
        src={PICTURES[type]}
        alt=""
        className={imageClass}
        style={{ width: imageSize, height: imageSize, ...imageStyle }}
      />
      {contain && (
        <h2 className={classNames(styles.title, containClass)} style={containStyle}>
          {contain}
        </h2>
      )}
      {detail && (
        <p className={styles.desc} style={detailStyle}>
          {detail}
        </p>
      )}
      {hasButton && (
        <Button type="secondary" size="large" className={styles.button} onClick={onClick}>
          {buttonText}
        </Button>
      )}
    </div>
  )
}
