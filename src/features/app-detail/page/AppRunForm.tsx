import { useDeferredValue } from 'react'
import { useUserType } from '#/account/useCreditsStore'
import type { UploadReports } from '#/domain/forms/run/images/uploadReports'
import { LazyAppForm } from '#/domain/forms/run/LazyAppForm'
import { ResultCountPicker } from '#/features/app-detail/form/ResultCountPicker'
import { useFormDraft } from '#/features/app-detail/form/useFormDraft'
import { VideoResolutionPicker } from '#/features/app-detail/form/VideoResolutionPicker'
import { useAppDetailStore } from '#/features/app-detail/stores/useAppDetailStore'
import { useIsFormDue } from '#/features/app-detail/stores/useIsFormDue'
import type { Publication } from '#/foundation/api/records/apps'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import styles from './AppRunForm.module.css'

interface AppRunFormProps {
  appDetail: Publication
  uploadReports: UploadReports
}

/** All that can be chosen before a run. */
export function AppRunForm({ appDetail, uploadReports }: AppRunFormProps) {
  const { userType } = useUserType()
  const inited = useAppDetailStore(state => state.inited)
  const formNode = useAppDetailStore(state => state.formNode)
  const completeFormNode = useAppDetailStore(state => state.completeFormNode)
  const changeFormNode = useAppDetailStore(state => state.changeFormNode)
  const emptyIds = useAppDetailStore(state => state.emptyIds)
  useFormDraft()
  // A form that comes later is drawn in small steps. Its outline stays until then.
  const isFormDue = useDeferredValue(useIsFormDue())
  const outline = (
    <SkeletonBox className={styles.outline}>
      <Skeleton width="40%" />
      <Skeleton shape="picture" height={48} />
    </SkeletonBox>
  )
  if (isFormDue) return outline
  return (
    <>
      <LazyAppForm
        data={formNode}
        completeFormNode={completeFormNode}
        changeFormNode={changeFormNode}
        emptyIds={emptyIds}
        hasTransition
        placeholder={outline}
        {...uploadReports}
      />
      <div className={styles.options}>
        {inited && <VideoResolutionPicker userType={userType} appCategory={appDetail.resource.appCategory} />}
        <ResultCountPicker />
      </div>
    </>
  )
}
