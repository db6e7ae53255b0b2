import type { ComponentType, CSSProperties } from 'react'
import type { PopupId } from '#/foundation/popupIds'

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

/** How a popup enters, where it sits and how it closes. */
export type PopupPlacement =
  | { container: 'bottomSheet'; options?: BottomSheetOptions }
  | { container: 'mask'; options?: MaskOptions }
  | { container: 'blurMask' | 'fullPage' | 'leftDrawer' | 'zoomPage'; options?: PageOptions }

/**
 * One screen of the popup stack. The view gets the props given to `openStack`.
 *
 *     [PopupId.LoginPopup]: {
 *       load: () => import('./login/LoginPopup').then(m => m.LoginPopup),
 *       container: 'bottomSheet',
 *       options: { autoHeight: true },
 *     },
 */
export type PopupRow = PopupPlacement & {
  /** `never`: views with any props fit into one table. */
  load: () => Promise<ComponentType<never>>
}

/** The rows of one feature (`features/<name>/popups.ts`); the shell's registry collects them. */
export type PopupRows = Partial<Record<PopupId, PopupRow>>
