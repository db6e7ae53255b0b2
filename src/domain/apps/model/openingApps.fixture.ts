/*
 * Builds publications from the platform's world data once, on import, so tests share these objects
 * and should copy one before changing it. The answers of each sample become stored parameters
 * through the platform's own form or graph helper, and are kept as JSON text beside the app's ids.
 * The first sample becomes the app's main picture, the others its related images.
 */
import type { AppSample, Publication } from '#/foundation/api/records/apps'
import type { FormItem as StoredFormItem, Style } from '#/foundation/api/records/forms'
import { answerForm, answerGraph } from '../../../../platform/runs/formAnswers'
import world from '../../../../platform/world/apps.json'
import { styles } from '../../../../platform/world/styles.json'

/** For tests: the apps that the platform opens with, and what their samples were made from. */
export const openingApps = world.apps.map(({ form, node, samples, ...app }): Publication => {
  const findFile = (name: string) => {
    const folder = name in world.photos ? world.paths.photos : world.paths.clips
    return {
      name,
      folder,
      // Made from the file's name, so the same answer gives the same avatar id in each run.
      findAvatar: () => `avatar-${name}`,
      cover: { name: name.replace('.mp4', '.jpg'), folder },
    }
  }
  const readInputs = (answers: string[], sizeId: string) => {
    if (node) return { nodeParam: answerGraph(node as never, answers, findFile) }
    // A form kept as text has no items to answer here.
    const items = (Array.isArray(form) ? form : []) as StoredFormItem[]
    const style = items.find(item => item.type === 'style')
    return { ...answerForm(items, answers, findFile), styleId: style?.ids[0], size: { sizeId } }
  }
  const images = samples.map(({ with: answers, size, ...sample }) => ({
    ...sample,
    appId: app.id,
    appVersionId: app.versionId,
    creationInfo: 'size:768*1024',
    param: JSON.stringify({ appId: app.id, versionId: app.versionId, ...readInputs(answers, size) }),
  })) as AppSample[]
  // Text forms go through unchanged, which keeps a damaged one damaged; lists are turned into the
  // JSON text that records hold.
  const resource = {
    ...app,
    form: typeof form === 'string' ? form : form && JSON.stringify(form),
    node: node && JSON.stringify(node),
    styleArr: styles.map(style => ({ ...style, image: '[]' })) as unknown as Style[],
    sampleImage: images[0],
  }
  return { id: app.pubId, name: app.name, resource, relatedImages: images.slice(1) } as unknown as Publication
})

export function openingApp(shortId: string) {
  const publication = openingApps.find(({ resource }) => resource.shortId === shortId)
  if (!publication) throw new Error(`There is no app ${shortId}`)
  return publication
}
