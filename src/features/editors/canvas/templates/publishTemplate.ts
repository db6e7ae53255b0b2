/*
 * Exports the open canvas, sends it as a template under the canvas's title and reports the outcome
 * in a toast. Nothing is sent unless the export is complete.
 */
import { exportCanvasTemplate, getCanvasSizeId } from '#/domain/canvases/model/templates'
import { canvasTemplateApi } from '#/foundation/api/canvasTemplateApi'
import { dataOf } from '#/foundation/api/dataOf'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import type { CanvasContent } from '../CanvasContent'

/** Makes a template for everybody. The user is told how it went. */
export async function publishTemplate({ title, canvasInfo, input }: CanvasContent): Promise<void> {
  const template = exportCanvasTemplate({ canvasInfo, input })
  // Covers both no template at all and one that is not complete.
  if (!template?.isComplete) {
    Toast.error(i18n.get('Build_BuildPage_IsUpload_Toast'))
    return
  }
  const size = getCanvasSizeId(canvasInfo.size)
  try {
    // The unpacked data is not used; `dataOf` stands inside the try so that an error it throws
    // prevents the success toast.
    dataOf(await canvasTemplateApi.createTemplate({ name: title, content: template.content, size }))
    Toast.success(i18n.get('Business_PublishSuccess_Toast'))
  } catch (error) {
    logger.error(LogCategory.APP_BUILD_FLOW, 'A canvas template could not be published', error)
    Toast.error(errorText(error))
  }
}
