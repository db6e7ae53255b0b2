import { applyTemplate } from '#/domain/canvases/model/templates'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import type { ChangeCanvas } from '../CanvasContent'

/** Opens the gallery. What is chosen there comes to the canvas. */
export const openTemplates = (change: ChangeCanvas): void =>
  void openStack(PopupId.CanvasTemplates, {
    use: template => change(content => applyTemplate(content, template) ?? {}, 'step'),
  })
