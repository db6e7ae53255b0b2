/*
 * Draws a small picture with a line of text under it, using the kit's icon unless the caller
 * brings a picture.
 */
import type { CSSProperties } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from './BaseImage'
import styles from './InvalidImage.module.css'

const PICTURE_PX = 36

interface InvalidImageProps {
  /**
   * The default is looked up at each render that gets no text, not when the module loads. An empty
   * string is kept and leaves an empty paragraph.
   */
  errorText?: string
  /** A picture in place of the kit's own sign. */
  errImg?: string
  className?: string
  imageClassName?: string
  errorTextClassName?: string
  style?: CSSProperties
}

/** Stands for a result that can't be shown. */
export function InvalidImage({
  errorText = i18n.get('Business_PleaseReCreate_Toast'),
  errImg,
  className,
  imageClassName,
  errorTextClassName,
  style,
}: InvalidImageProps) {
  // An empty errImg counts as none and gives the icon. With a picture, imageClassName lands on the
  // box of BaseImage, not on its img.
  return (
    <div className={classNames(styles.box, className)} style={style}>
      {errImg ? (
        <BaseImage
          src={errImg}
          alt=""
          className={imageClassName}
          style={{ width: PICTURE_PX, height: PICTURE_PX }}
        />
      ) : (
        <SvgIcon icon="base-imageFailed" size={PICTURE_PX} className={imageClassName} />
      )}
      <p className={errorTextClassName}>{errorText}</p>
    </div>
  )
}
