import type { CSSProperties, ReactNode } from 'react'
import type { StatusBarTextColor } from '#/foundation/platform/showStatusBarText'
import type { ScreenId, ScreenParams } from '#/navigation/ScreenParams'
import type { ScreenRow } from '#/navigation/screenRow'

export interface BottomSheetOptions {
  /** Lays the sheet out as a column. Default: true. */
  flex?: boolean
  /** Of the two upper corners, in pixels. Default: 24. */
  radius?: number
  /** As tall as its content, instead of always the full height. Default: false. */
  autoHeight?: boolean
  /** Can be dragged down. Default: true. */
  swipeable?: boolean
  maskStyle?: CSSProperties
  style?: CSSProperties
}

export interface MaskOptions {
  center?: boolean
  disableMaskClose?: boolean
  maskStyle?: CSSProperties
  contentStyle?: CSSProperties
}

export interface PageOptions {
  style?: CSSProperties
}

/** How a screen enters, where it sits and how it closes. */
export type ScreenPlacement =
  | { container: 'bottomSheet'; options?: BottomSheetOptions }
  | { container: 'mask'; options?: MaskOptions }
  | { container: 'blurMask' | 'fullPage' | 'leftDrawer' | 'zoomPage'; options?: PageOptions }

export type PhoneView<Params = never> = ScreenPlacement &
  Pick<ScreenRow, 'covers'> & {
    load: () => Promise<(params: Params) => ReactNode>
    /** By itself it is dark on pages, and stays as it is under all else. */
    statusBar?: StatusBarTextColor
  }

/** How the phone shows the screens of one feature (`features/<name>/phoneViews.ts`). Their facts stand in the rows. */
export type PhoneViews = { [Id in ScreenId]?: PhoneView<ScreenParams[Id]> }
