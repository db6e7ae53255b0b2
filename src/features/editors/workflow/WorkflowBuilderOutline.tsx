/*
 * Stands in for the builder with the same bar, styles and columns, so that the page keeps its
 * shape when the real parts replace the skeletons. It needs no draft and can be shown before there
 * is one.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { BrandLogo, BrandSign } from '#/ui-kit/media/BrandLogo'
import { EditorBar } from '../parts/frame/EditorBar'
import { PreviewSkeleton } from '../parts/preview/PreviewSkeleton'
import { BoardSkeleton } from './board/BoardSkeleton'
import styles from './WorkflowBuilder.module.css'

const SIGN_PX = 30
const LOGO_PX = 24

/**
 * The screen's own parameters are accepted so that it can be rendered with them, though only
 * `isUpgrading` is read.
 */
type OutlineProps = ScreenParams[PopupId.WorkflowBuilder] & { isUpgrading?: boolean }

/** The builder until its code and its app have come. `isUpgrading`: why that takes longer. */
export const WorkflowBuilderOutline = ({ isUpgrading = false }: OutlineProps) => (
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
      <BoardSkeleton>{isUpgrading && i18n.get('Workflow_Update_Loading')}</BoardSkeleton>
      <PreviewSkeleton className={`${styles.side} ${styles.preview}`} />
    </div>
  </div>
)

/**
 * `WorkflowBuilder` shows it too, so the link stays the same when the outline gives way. The rule
 * at its end parts it from the name.
 */
export const WayHome = () => (
  <>
    <ScreenLink to={PopupId.HomePage} params={{}} className={styles.logo}>
      <BrandSign size={SIGN_PX} />
      <BrandLogo height={LOGO_PX} />
    </ScreenLink>
    <i className={styles.rule} />
  </>
)
