/*
 * Connects the form of the session to the form view and puts the pickers for resolution and result
 * count below it. Nodes, their two change functions and the ids of empty fields come from the
 * session store; upload reports and look are passed through from the parent. Until the form can be
 * drawn, an outline takes its place.
 */
import { useDeferredValue } from 'react'
import { useUserType } from '#/account/useCreditsStore'
import type { FormLook } from '#/domain/forms/run/formLook'
import type { UploadReports } from '#/domain/forms/run/images/uploadReports'
import { LazyAppForm } from '#/domain/forms/run/LazyAppForm'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { useIsFormDue } from '#/domain/runs/session/useIsFormDue'
import { ResultCountPicker } from '#/features/app-detail/form/ResultCountPicker'
import { VideoResolutionPicker } from '#/features/app-detail/form/VideoResolutionPicker'
import type { Publication } from '#/foundation/api/records/apps'
import { Skeleton, SkeletonBox } from '#/ui-kit/feedback/Skeleton'
import styles from './AppRunForm.module.css'

interface AppRunFormProps {
  appDetail: Publication
  uploadReports: UploadReports
  look?: FormLook
}

/** All that can be chosen before a run. */
export function AppRunForm({ appDetail, uploadReports, look }: AppRunFormProps) {
  const { userType } = useUserType()
  // The resolution picker waits for this flag; the picker for the result count does not.
  const inited = useSessionStore(state => state.inited)
  const formNode = useSessionStore(state => state.formNode)
  const completeFormNode = useSessionStore(state => state.completeFormNode)
  const changeFormNode = useSessionStore(state => state.changeFormNode)
  const emptyIds = useSessionStore(state => state.emptyIds)
  // A form that comes later is drawn in small steps. Its outline stays until then.
  const isFormDue = useDeferredValue(useIsFormDue())
  // Used twice: here in place of everything, and later as the placeholder of the lazy form, so the
  // same shape stays while its code loads.
  const outline = (
    <SkeletonBox className={styles.outline}>
      <Skeleton width="40%" />
      <Skeleton shape="picture" height={48} />
    </SkeletonBox>
  )
  // True means the form is still to come. The pickers are held back with it.
  if (isFormDue) return outline
  return (
    <>
      <LazyAppForm
        data={formNode}
        completeFormNode={completeFormNode}
        changeFormNode={changeFormNode}
        emptyIds={emptyIds}
        look={look}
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
