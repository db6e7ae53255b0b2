import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

/** The phone's stages measure the window that they fill. */
export const viewerWideViews: WideViews = {
  [PopupId.ImageViewer]: {
    load: () => import('#/ui-kit/media/ImageViewer').then(m => m.ImageViewer),
    as: 'viewer',
  },
  [PopupId.VideoViewer]: {
    load: () => import('#/ui-kit/media/VideoViewer').then(m => m.VideoViewer),
    as: 'viewer',
  },
}
