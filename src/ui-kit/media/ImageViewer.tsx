import { useEffect, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from './BaseImage'
import { type ViewerProps, ViewerStage } from './ViewerStage'
import styles from './ViewerStage.module.css'

const BROKEN = <SvgIcon icon="base-imageFailed" size={36} className={styles.waiting} />

export interface ImageViewerProps extends ViewerProps {
  src: string
  /** Takes the place of `src` once it has loaded. */
  hiResSrc?: string
}

/** One picture on the full screen. Opened through the popup stack. */
export function ImageViewer({ src, hiResSrc, ...stage }: ImageViewerProps) {
  const [isSharp, setIsSharp] = useState(false)
  const shownSrc = isSharp && hiResSrc ? hiResSrc : src

  useEffect(() => {
    if (!hiResSrc) return
    const image = new Image()
    image.onload = () => setIsSharp(true)
    image.src = hiResSrc
    return () => {
      image.onload = null
    }
  }, [hiResSrc])

  return (
    <ViewerStage
      {...stage}
      elementId={ElementId.imageViewer}
      popupId={PopupId.ImageViewer}
      flightSrc={shownSrc}
      isStill
      fliesBackAlways
    >
      <h1 hidden>{i18n.get('Common_Picture_Label')}</h1>
      <BaseImage
        src={shownSrc}
        loading="eager"
        draggable={false}
        imgStyle={{ objectFit: 'contain' }}
        errorComponent={BROKEN}
        // The popup around it has no context menu; a picture keeps the system's own.
        onContextMenu={event => event.stopPropagation()}
      />
    </ViewerStage>
  )
}
