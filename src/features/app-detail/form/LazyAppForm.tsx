import { createLazyComponent } from '#/ui-kit/feedback/createLazyComponent'
import { useAppFormContext } from './appFormContext'
import type { MobileAppFormProps } from './MobileAppForm'

const MobileAppForm = createLazyComponent<MobileAppFormProps>(() =>
  import('./MobileAppForm').then(module => ({ default: module.MobileAppForm })),
)

/** The run form; its code comes when it is first shown. */
export function LazyAppForm(props: Omit<MobileAppFormProps, 'ref'>) {
  return <MobileAppForm {...props} ref={useAppFormContext()?.appFormRef} />
}
