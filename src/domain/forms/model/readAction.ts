import type { ActionTemplate } from '#/foundation/api/records/forms'
import { actionTemplateCoverUrl } from '#/foundation/media/assetUrls'
import { parseJsonArray } from '#/foundation/util/parseJson'

/** A ready-made film as the client holds it: with the address of its cover. */
export function readAction(template: ActionTemplate): ActionTemplate {
  const [name] = parseJsonArray<string>(template.cover)
  return { ...template, cover: name ? actionTemplateCoverUrl(name) : '' }
}
