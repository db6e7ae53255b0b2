import { i18n } from '#/foundation/i18n/i18n'
import { showConfirm } from '#/ui-kit/feedback/showConfirm'

let present: Promise<VersionChoice> | undefined

/** Nothing: the question was put off. */
type VersionChoice = 'own' | 'other' | undefined

/** An app was changed in two places at once. Only its creator knows which changes count. */
export function askWhichVersion(): Promise<VersionChoice> {
  present ??= new Promise<VersionChoice>(resolve =>
    showConfirm({
      title: i18n.get('Build_Conflict_Title'),
      subTitle: i18n.get('Build_Conflict_Text'),
      okText: i18n.get('Build_Conflict_Own'),
      okType: 'primary',
      cancelText: i18n.get('Build_Conflict_Other'),
      onOk: () => resolve('own'),
      onCancel: () => resolve('other'),
      onDismiss: () => resolve(undefined),
    }),
  ).finally(() => {
    present = undefined
  })
  return present
}
