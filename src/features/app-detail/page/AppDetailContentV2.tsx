import type { AppDetailBodyProps } from './AppDetailBodyProps'
import { AppDetailContent } from './AppDetailContent'

/** The page of an app for a test group: the picture comes first. */
export const AppDetailContentV2 = (props: AppDetailBodyProps) => (
  <AppDetailContent {...props} isPictureFirst />
)
