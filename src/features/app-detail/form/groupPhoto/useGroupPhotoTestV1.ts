import { useStore } from 'zustand'
import { commercialStore } from '#/analytics/experiments/commercialStore'
import type { FormItem } from '#/domain/forms/model/FormItem'

/** Whether faces are filled below the form, by a picker, instead of beside each face. */
export function useGroupPhotoTestV1(formNode: FormItem[]): boolean {
  const isTest = useStore(commercialStore, state => state.groupPhotoUITest === 'Test_v1')
  return isTest && formNode.some(({ type }) => type === 'groupPhoto')
}
