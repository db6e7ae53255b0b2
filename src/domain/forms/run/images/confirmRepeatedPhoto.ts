import { itemsOf } from '#/domain/forms/model/FormItem'
import { i18n } from '#/foundation/i18n/i18n'
import type { RunForm } from '../useRunForm'

/**
 * Empty inputs take the latest photo by themselves. Where several of them do, a face may stand for a kitchen: the run waits
 * until the user has said, once, that this is meant.
 */
export async function confirmRepeatedPhoto(
  { formNode, changeFormNode }: Pick<RunForm, 'formNode' | 'changeFormNode'>,
  goOn: () => void,
): Promise<void> {
  const suggested = itemsOf(formNode, 'cnet').filter(({ dummyNode }) => dummyNode?.isSuggested)
  const photos = new Set(suggested.map(({ path, imgData }) => path + imgData))
  if (photos.size === suggested.length) {
    goOn()
    return
  }
  const { showConfirm } = await import('#/ui-kit/feedback/showConfirm')
  showConfirm({
    title: i18n.get('AppDetail_SamePhoto_Title'),
    subTitle: i18n.get('AppDetail_SamePhoto_Text'),
    okText: i18n.get('AppDetail_SamePhoto_Create_Button'),
    okType: 'primary',
    cancelText: i18n.get('AppDetail_SamePhoto_Change_Button'),
    onOk: () => {
      for (const { id, dummyNode } of suggested)
        changeFormNode({ id, dummyNode: dummyNode && { ...dummyNode, isSuggested: false } })
      goOn()
    },
  })
}
