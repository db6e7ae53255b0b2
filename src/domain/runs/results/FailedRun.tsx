import { brandResources } from '#/foundation/config/brandResources'
import { i18n } from '#/foundation/i18n/i18n'
import { UNSAFE_CONTENT_CODE } from '../model/taskTypes'
import styles from './FailedRun.module.css'

/** Fills the place of a result that didn't turn out. The form keeps everything, so one line is enough. */
export function FailedRun({ code }: { code?: number }) {
  const isRefused = code === UNSAFE_CONTENT_CODE
  const picture = isRefused ? brandResources.image.Pemby_Task_Nsfw : brandResources.image.Pemby_Task_Fail
  return (
    <div className={styles.failed}>
      <img src={picture} alt="" />
      <p>{i18n.get(isRefused ? 'Common_Content_Inappropriate' : 'Business_GenerateFailed_Text')}</p>
    </div>
  )
}
