import type { ComponentPropsWithoutRef, CSSProperties } from 'react'
import { classNames } from '#/ui-kit/classNames'
import styles from './PictureTile.module.css'

interface PictureTileProps extends ComponentPropsWithoutRef<'button'> {
  /** Without a picture the tile is a grey place with its children in the middle; else they lie over the picture. */
  src?: string
  /** Side in px. Tiles without one take `--tile` from the row that they stand in. */
  size?: number
  isChosen?: boolean
}

/** A small square picture in a form or a choice; a button as soon as it does something. */
export function PictureTile({
  src,
  size,
  isChosen = false,
  className,
  style,
  children,
  ...rest
}: PictureTileProps) {
  const Box = rest.onClick ? 'button' : 'span'
  return (
    <Box
      {...rest}
      type={rest.onClick && 'button'}
      className={classNames(styles.tile, isChosen && styles.chosen, !src && styles.empty, className)}
      style={{ ...(size && { '--tile': `${size}px` }), ...style } as CSSProperties}
    >
      {src && <img src={src} alt="" draggable={false} className={styles.picture} />}
      {children}
    </Box>
  )
}
