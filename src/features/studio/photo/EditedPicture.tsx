/*
 * Draws the picture of an editor at a given box. Without a box it gets no inline style but is
 * still in the page, because its load event is what lets the parent measure it. The box then sets
 * place, size and full opacity together.
 */
import type { Ref, SyntheticEvent } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { handleMissingPicture } from './handleMissingPicture'
import type { Box } from './layout'

interface EditedPictureProps {
  url: string
  /** Its place; nothing until its size is known. */
  box?: Box
  onLoad: (event: SyntheticEvent<HTMLImageElement>) => void
  className: string
  ref: Ref<HTMLDivElement>
}

/** The picture that an editor works on. */
export function EditedPicture({ url, box, onLoad, className, ref }: EditedPictureProps) {
  return (
    <div
      ref={ref}
      className={className}
      style={box && { left: box.x, top: box.y, width: box.width, height: box.height, opacity: 1 }}
    >
      <img
        src={url}
        alt={i18n.get('Common_Picture_Label')}
        draggable={false}
        onLoad={onLoad}
        onError={handleMissingPicture}
      />
    </div>
  )
}
