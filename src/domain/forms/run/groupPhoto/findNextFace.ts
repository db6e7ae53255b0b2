import { type FormItem, type FormItemOf, isPositionCnet } from '#/domain/forms/model/FormItem'

/** The picture for one face. */
export type FaceItem = FormItemOf<'cnet'> & { position: number }

/** The pictures of a group photo's faces, by position. */
export const facesOf = (items: FormItem[]): FaceItem[] =>
  items.filter(isPositionCnet).sort((a, b) => a.position - b.position)

/** The next face after this one that still wants a picture; after the last one the search goes on with the first. */
export function findNextFace(items: FormItem[], faceId: string): FaceItem | undefined {
  const faces = facesOf(items)
  const place = faces.findIndex(({ id }) => id === faceId)
  const others = [...faces.slice(place + 1), ...faces.slice(0, Math.max(place, 0))]
  return others.find(({ imgData, isLock }) => !imgData && !isLock)
}
