/*
 * Lists the files that exist at opening, as descriptions rather than bytes: each path leads to a
 * picture sketch, a clip, a sound, a mask or a link. It goes through the catalogue section by
 * section and writes into one record. Seeds come from the catalogue or from ids, so the same
 * catalogue gives the same record.
 */
import type { Path } from '#/foundation/api/records/common'
import type { Sketch } from '../pictures/Sketch'
import { SIZES } from '../runs/formAnswers'
import type { Catalogue, SceneWords } from './Catalogue'
import type { StoredContent } from './World'

/** What lies on the static network when the world opens, besides the works of its people. */
export function placeFiles(catalogue: Catalogue): Record<Path, StoredContent> {
  const files: Record<Path, StoredContent> = {}
  const place = (path: Path, content: StoredContent) => {
    files[path] = content
  }

  const { photos, clips, paths } = catalogue.apps
  for (const [name, photo] of Object.entries(photos)) {
    place(`${paths.photos}${name}`, paint({ ...photo }))
    place(`assets/digital_avatar/origin/cover_image/${name}`, {
      kind: 'link',
      to: `${paths.photos}${name}`,
    })
    const boxes = photo.faces ?? []
    const stem = name.replace('.jpg', '')
    // The mask is named by the position of its face: two faces in boat.jpg give boat-face0.png and
    // boat-face1.png. Reordering the faces would swap the masks.
    boxes.forEach((box, index) => {
      const mask = `${paths.photos}${stem}-face${index}.png`
      place(mask, { kind: 'faceMask', ...SIZES[photo.size], boxes: [box] })
    })
  }
  for (const [name, { seed }] of Object.entries(clips)) {
    const stem = `${paths.clips}${name.replace('.mp4', '')}`
    // Each clip gets four files, a film and a still for the whole and for the cut, all from one
    // seed so that they belong together.
    for (const part of ['', '-cut']) {
      place(`${stem}${part}.mp4`, { kind: 'clip', seed })
      place(`${stem}${part}.jpg`, { kind: 'clipCover', seed })
    }
  }
  const { scenes, styles, sounds, actions, controlNets } = catalogue.styles
  for (const style of styles) {
    ;[...style.covers, ...scenes].forEach((prompt, index) => {
      // The index runs through the style's own covers first and then the common scenes. Style 12
      // at index 3 gets seed 123 and the file 12-3.jpg.
      const sketch = { seed: Number(style.id) * 10 + index, prompt, ...SIZES[2], ...pickLook(style) }
      place(`assets/style/cover_image/${style.id}-${index}.jpg`, { kind: 'picture', sketch })
    })
  }
  for (const { id, filePath, seconds } of sounds)
    place(filePath, { kind: 'sound', seed: Number(id), seconds })
  for (const { id, cover } of actions) {
    const scene = paint({ seed: Number(id), prompt: cover, size: '2' })
    place(`assets/action-template/cover/${id}.jpg`, scene)
  }
  for (const { id, title, coverImage } of controlNets) {
    const scene = paint({ seed: Number(id), prompt: `${title}, a quiet portrait`, size: '1' })
    place(`assets/control_net/cover_image/${coverImage}`, scene)
  }
  const { bannerLists, banners } = catalogue.home
  for (const { id, apps } of bannerLists) {
    for (const { app, picture } of apps) place(`assets/world/banners/${id}-${app}.jpg`, paint(picture))
  }
  for (const { id, picture } of banners) place(`assets/world/banners/${id}.jpg`, paint(picture))
  for (const { id, picture } of catalogue.labels.topics) {
    place(`assets/world/topics/${id}.jpg`, paint({ size: '6', ...picture }))
  }
  for (const { id, picture } of catalogue.collections.collections) {
    place(`assets/world/collections/${id}.jpg`, paint(picture))
  }
  for (const { id, cover } of catalogue.articles.articles) {
    place(`assets/world/articles/${id}.jpg`, paint(cover))
  }
  for (const chatbot of catalogue.chatbots.chatbots) {
    const { id, width, height, avatar, background, photo } = chatbot
    place(`assets/world/chatbots/${id}-avatar.jpg`, paint({ size: '1', ...avatar }))
    // A background has the chatbot's own width and height, so it does not go through paint, which
    // knows only the sizes by id.
    const scene = { ...background, width, height }
    place(`assets/world/chatbots/${id}-background.jpg`, { kind: 'picture', sketch: scene })
    // Other words would give the same role to another face.
    const scenery = photo ? { seed: Number(id), prompt: photo } : avatar
    place(`assets/world/chatbots/${id}-photo.jpg`, paint({ ...scenery, size: '2' }))
  }
  return files
}

/**
 * Replaces the size id by its width and height, with '1' where none is given. Whatever else the
 * scene carries, such as faces, goes into the sketch unchanged.
 */
export function paint({ size = '1', ...scene }: SceneWords & { faces?: number[][] }): StoredContent {
  return { kind: 'picture', sketch: { ...scene, ...SIZES[size] } }
}

/**
 * Takes just these three fields, so that a whole style can be passed without its id and covers
 * ending up in a sketch.
 */
export function pickLook({ look, medium, palette }: Required<Pick<Sketch, 'look' | 'medium' | 'palette'>>) {
  return { look, medium, palette }
}
