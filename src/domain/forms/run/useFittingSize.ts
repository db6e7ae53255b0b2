import { useEffect, useEffectEvent, useRef } from 'react'
import type { SizePreset } from '#/foundation/config/formConstants'
import { loadImage } from '#/foundation/media/drawImage'
import { type FormItem, findItem, itemsOf } from '../model/FormItem'
import { useFormFiles } from './images/useFormFiles'
import { offeredSizes } from './offeredSizes'
import type { FormItemChange } from './useRunForm'

/** The offered size whose shape comes nearest; of two, the earlier one. */
function nearestSize(sizes: SizePreset[], ratio: number): SizePreset | undefined {
  const distanceOf = ({ width, height }: SizePreset) => Math.abs(width / height - ratio)
  return sizes.reduce<SizePreset | undefined>(
    (best, size) => (best && distanceOf(best) <= distanceOf(size) ? best : size),
    undefined,
  )
}

/** The result takes the shape of the photo it is made from, where there is one photo and the size may be chosen. */
export function useFittingSize(items: FormItem[] = [], change: (change: FormItemChange) => void): void {
  const files = useFormFiles()
  const photos = itemsOf(items, 'cnet')
  const [photo] = photos.length === 1 && findItem(items, 'size') ? photos : []
  const fitted = useRef(photo?.imgData)

  const takeShape = useEffectEvent((ratio: number) => {
    const size = findItem(items, 'size')
    const nearest = size && nearestSize(offeredSizes(size), ratio)
    if (nearest && nearest.sizeId !== size.sizeId) change({ id: size.id, sizeId: nearest.sizeId })
  })

  useEffect(() => {
    // A photo that was there before has had its say: the size may have been chosen since.
    if (!photo?.imgData || photo.imgData === fitted.current) return
    fitted.current = photo.imgData
    let isCurrent = true
    loadImage(files.addressOf(photo.imgData, photo.path) ?? '').then(
      ({ naturalWidth, naturalHeight }) => isCurrent && takeShape(naturalWidth / naturalHeight),
      () => {},
    )
    return () => {
      isCurrent = false
    }
  }, [photo?.imgData, photo?.path])
}
