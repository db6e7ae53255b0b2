import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem } from '#/domain/forms/model/FormItem'
import { parseForm } from '#/domain/forms/model/parseForm'
import type { Publication } from '#/foundation/api/records/apps'
import type { DigitalAvatar, RecentImage } from '#/foundation/api/records/files'
import { ensureAppForm } from './appGraph'
import { isNodeApp } from './appKind'
import { fillFormFromParam } from './fillFormFromParam'
import { nodeParamToForm } from './nodeParams'
import { listOf, readObject, type StoredParam } from './storedParam'

type Options = {
  /** Stored parameters of a creation, to fill the form with. */
  initParam?: string
  /** Puts the user's own newest picture and first avatar in place of the author's. */
  needReplaceParam?: boolean
  recentImages?: RecentImage[]
  digitalAvatars?: DigitalAvatar[]
}

export type AppDetail = {
  /** The publication; a workflow app comes with a form. */
  appDetailData: Publication
  /** Every item of the form. What the user sees and fills in is `deriveConsumeItems` of it. */
  completeFormNode: FormItem[]
}

/** The run form of an app; without items when its stored form cannot be read. */
export function parseAppDetail(publication: Publication, options: Options = {}): AppDetail {
  const appDetailData = ensureAppForm(publication)
  const { resource } = appDetailData
  const items = parseForm(resource.form, resource)
  const formNode = deriveConsumeItems(items)
  const creation = isNodeApp(resource) ? nodeParamToForm(options.initParam) : readObject(options.initParam)
  const param = creation && options.needReplaceParam ? replaceInputs(creation, formNode, options) : creation
  const filled = param ? fillFormFromParam(formNode, param) : formNode
  return {
    appDetailData,
    completeFormNode: items.map(item => filled.find(({ id }) => id === item.id) ?? item),
  }
}

function replaceInputs(param: StoredParam, formNode: FormItem[], options: Options): StoredParam {
  const { recentImages: [recent] = [], digitalAvatars: [avatar] = [] } = options
  const first = formNode.find(item => item.type === 'cnet' && item.refIds.length === 0)
  const cnet = listOf(param.cnet).map(entry =>
    recent && entry.id === first?.id
      ? { ...entry, imageUrl: recent.filename, path: recent.path }
      : { ...entry, imageUrl: '', path: '' },
  )
  const { digitalAvatarId, ...rest } = param
  // Nobody makes a picture with somebody else's face.
  return { ...rest, cnet, ...(digitalAvatarId && avatar && { digitalAvatarId: avatar.id }) }
}
