import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { BrandLogo, BrandSign } from '#/ui-kit/media/BrandLogo'
import { EditorBar } from '../parts/frame/EditorBar'
import { PreviewSkeleton } from '../parts/preview/PreviewSkeleton'
import { BoardSkeleton } from './board/BoardSkeleton'
import styles from './WorkflowBuilder.module.css'

const SIGN_PX = 30
const LOGO_PX = 24

/** The builder until its code and its app have come. */
export const WorkflowBuilderOutline = () => (
  <div className={styles.page}>
    <EditorBar
      start={
        <>
          <WayHome />
          <Skeleton width={160} />
        </>
      }
    />
    <div className={styles.columns}>
      <BoardSkeleton />
      <PreviewSkeleton className={`${styles.side} ${styles.preview}`} />
    </div>
  </div>
)

export const WayHome = () => (
  <>
    <ScreenLink to={PopupId.HomePage} params={{}} className={styles.logo}>
      <BrandSign size={SIGN_PX} />
      <BrandLogo height={LOGO_PX} />
    </ScreenLink>
    <i className={styles.rule} />
  </>
)
