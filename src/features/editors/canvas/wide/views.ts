/*
 * Has the template gallery loaded only when it is needed, as a sheet.
 */
import { PopupId } from '#/foundation/popupIds'
import type { WideViews } from '#/wide-kit/WideViews'

export const canvasWideViews: WideViews = {
  [PopupId.CanvasTemplates]: {
    load: () => import('../templates/TemplateGallery').then(m => m.TemplateGallery),
    as: 'sheet',
  },
}
