/*
 * Gathers the filled items of a run form into one parameter object for the generation request.
 * Each item is translated on its own into a partial result, and the loop merges these: pictures
 * and prompts are appended to lists, all else is set directly on the object. Film prompts wait in
 * a separate list and are appended at the end, whatever the order of the groups. If asked, the
 * finished object is then checked for gaps, which are reported without stopping the run.
 */
import type { DescriptionInput } from '#/foundation/api/records/forms'
import type { GenerateParams } from '#/foundation/api/records/runs'
import { descriptionFormConfig } from '#/foundation/config/formConstants'
import { errorReporter } from '#/foundation/log/errorReporter'
import type { FormItem, FormItemOf } from './FormItem'

type Options = {
  /** The file of the word-art picture, uploaded for this very run. */
  wordArtImage?: string
  /** Tell the error-reporting service what the run should have and lacks; the run goes on. */
  needReport?: boolean
}

/** The parameters of one run, from the filled items of the run form by type. */
export function toGenerateParams(
  groups: Partial<Record<string, FormItem[]>>,
  options: Options = {},
): GenerateParams {
  const params: GenerateParams = { cnet: [], description: [] }
  const videoPrompts: GenerateParams['description'] = []
  for (const item of Object.values(groups).flatMap(items => items ?? [])) {
    // The two lists are taken out first because Object.assign below replaces a key instead of
    // joining it: left in, a second image would push out the first.
    const { cnet = [], description = [], ...others } = itemParam(item, options)
    // A locked image is not sent; the lock has no effect on what other items add.
    if (!item.isLock) params.cnet.push(...cnet)
    const prompts = item.type === 'videoGen' ? videoPrompts : params.description
    prompts.push(...description)
    Object.assign(params, others)
  }
  params.description.push(...videoPrompts)
  // This must follow the loop, since a finding depends on all items together.
  if (options.needReport) reportMissingParams(params)
  return params
}

/** What an item adds to the run parameters. The faces of a group photo travel as pictures of their own. */
function itemParam(item: FormItem, { wordArtImage = '' }: Options = {}): Partial<GenerateParams> {
  const { id } = item
  switch (item.type) {
    case 'cnet': {
      const { imgData, path, position } = item
      // An empty path is left out, but position 0 is sent, hence the different tests.
      return {
        cnet: [{ id, imageUrl: imgData, ...(path && { path }), ...(position !== undefined && { position }) }],
      }
    }
    case 'description':
      // Without inputs the whole text goes as a single prompt under the item's own id; with inputs
      // the text is ignored.
      return { description: item.inputs.length ? item.inputs.map(answer) : [{ id, value: cut(item.text) }] }
    case 'videoGen':
      return { description: item.inputs.map(answer) }
    case 'digital':
      return item.avatarInfo.id ? { digitalAvatarId: item.avatarInfo.id } : {}
    case 'wordArt': {
      const { artType, visibility, text, family } = item
      // The picture is the file uploaded for this run, not the item's own imgData; without an
      // upload it is empty, which the check reports.
      return { artisticWord: { id, imageUrl: wordArtImage, artType, visibility, text, family } }
    }
    case 'video':
    case 'faceSwap':
      return { video: [videoEntry(item)] }
    case 'animate':
      return { video: [{ ...videoEntry(item), clip: item.clip }] }
    case 'style':
      return { styleId: item.selectId }
    case 'size':
      return { size: { sizeId: item.sizeId } }
    default:
      // Types without a case, such as group photos and audio, add nothing.
      return {}
  }
}

/** The dashboards of the error reports know these findings by their words. */
function reportMissingParams(params: GenerateParams) {
  const findings = findMissingParams(params)
  if (!findings.length) return
  errorReporter.withScope(scope => {
    const message = findings.join('|')
    scope.addBreadcrumb({ level: 'error', category: '生图参数校验', message, data: undefined })
    // However many findings there are, one exception is sent; the details travel in the breadcrumb
    // added before it.
    scope.captureException(new Error('生图参数缺失'))
  })
}

function findMissingParams({ artisticWord, cnet, description }: GenerateParams) {
  const findings: string[] = []
  if (artisticWord && !(artisticWord.imageUrl && artisticWord.text)) {
    const { id, imageUrl, text } = artisticWord
    findings.push(`艺术字参数缺失 id:${id}, imageUrl:${imageUrl}, text:${text}`)
  }
  // One filled entry is enough, and an empty list is fine: only a list whose entries are all blank
  // is a finding.
  if (cnet.length && !cnet.some(entry => entry.imageUrl)) findings.push('图片组件参数缺失，均无 imageUrl')
  if (description.length && !description.some(entry => entry.value)) {
    findings.push('文本组件参数缺失，均无 value')
  }
  return findings
}

/**
 * Longer text is cut silently, here and in each answer.
 */
const cut = (text: string) => text.slice(0, descriptionFormConfig.DESCRIPTION_MAX_LENGTH)
const answer = ({ id, userValue }: DescriptionInput) => ({ id, value: cut(userValue) })

function videoEntry(item: FormItemOf<'video' | 'faceSwap' | 'animate'>) {
  const { id, mediaData, mediaPath, imageData, imagePath, path = '' } = item
  return {
    id,
    mediaUrl: mediaData,
    mediaPath: mediaPath || path,
    imageUrl: imageData,
    imagePath: imagePath || path,
  }
}
