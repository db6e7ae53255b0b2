import { useRef } from 'react'
import { changeItem } from '#/domain/forms/model/changeItems'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import type { ChangeItems } from '../ItemProps'

const NO_PICTURE = { imgData: '', path: '' }

/** Says who brings a picture. Whoever switches by mistake finds the creator's again. */
export function useLockMode({ id, imgData, path = '' }: FormItemOf<'cnet'>, onChange: ChangeItems) {
  const lastPicture = useRef(NO_PICTURE)
  return (isLock: boolean) => {
    const picture = isLock ? lastPicture.current : NO_PICTURE
    if (!isLock) lastPicture.current = { imgData, path }
    onChange(items => changeItem(items, { id, isLock, ...picture }))
  }
}
