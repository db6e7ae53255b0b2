/*
 * Reads which styles, sounds and motions an app uses and turns their catalogue entries into client
 * records. `listFormItems` and `listChoices` gather the ids from the form or the workflow's nodes,
 * and `showNamedRecords` looks them up through the other functions. Ids that the catalogue lacks
 * are silently passed over.
 */
import type { Id } from '#/foundation/api/records/common'
import type { ActionTemplate, AudioTemplate, FormItem, Style } from '#/foundation/api/records/forms'
import type { StoredStyle } from '../keeping/Catalogue'
import type { App, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { readForm, readGraph } from '../runs/formAnswers'
import { localName } from '../users/localName'

export function showStyle({ catalogue }: Platform, style: StoredStyle, viewer?: User): Style {
  const { id, name, sdVersion, state, covers, apps, images, updateDate } = style
  const labels = catalogue.labels.labels.style ?? []
  // `image` is a JSON text of file names, one for each cover and scene; only the position counts.
  // Two covers and three scenes give `-0.jpg` to `-4.jpg` behind the id.
  return {
    id,
    name: localName(name),
    image: JSON.stringify([...covers, ...catalogue.styles.scenes].map((_, index) => `${id}-${index}.jpg`)),
    sdVersion,
    state,
    isFavored: viewer?.likes.styles.includes(id) ?? false,
    relatedCountInfo: { apps, images },
    updateDate,
    labels: labels
      .filter(label => style.labels.includes(label.id))
      .map(label => ({ name: localName(label.name) })),
  }
}

/**
 * No list means all sounds, an empty list means none; `showActions` keeps the same rule.
 */
export function showSounds({ catalogue }: Platform, ids?: Id[]): AudioTemplate[] {
  const sounds = catalogue.styles.sounds.filter(({ id }) => !ids || ids.includes(id))
  return sounds.map(({ id, name, filePath }) => ({ id, name, filePath }))
}

export function showActions(platform: Platform, ids?: Id[]): ActionTemplate[] {
  const actions = platform.catalogue.styles.actions.filter(({ id }) => !ids || ids.includes(id))
  return actions.map(({ id, name, prompt, audios, useCount, updateDate }) => ({
    id,
    name,
    cover: JSON.stringify([`${id}.jpg`]),
    prompt,
    audios: showSounds(platform, audios),
    useCount,
    updateDate,
  }))
}

/** The items of an app's form; of a workflow, those of all its picture nodes. */
export function listFormItems(app: App): FormItem[] {
  if (app.type === 'form') return readForm(app.form)
  return readGraph(app.node).vertexes.flatMap(node => readForm(node.form))
}

/** The ids of the sounds and motions that were chosen for an app. */
export function listChoices(app: App) {
  const items = readForm(app.form)
  const nodes = readGraph(app.node).vertexes
  // A node's video sound goes before its merge sound, which counts only if the first is missing or
  // empty.
  const sounds = [
    ...items.map(item => item.type === 'audio' && item.selectId),
    ...nodes.map(({ videoInfo, mergeInfo }) => videoInfo?.selectAudioId || mergeInfo?.selectAudioId),
  ]
  const actions = [
    ...items.map(item => item.type === 'action' && item.selectId),
    ...nodes.map(({ videoInfo }) => videoInfo?.action?.selectId),
  ]
  // Drops the false, undefined and empty entries that items without a choice leave behind.
  return { sounds: sounds.flatMap(id => id || []), actions: actions.flatMap(id => id || []) }
}

/** The records that an app names by id. */
export function showNamedRecords(platform: Platform, app: App) {
  const items = listFormItems(app)
  const { sounds, actions } = listChoices(app)
  // Takes the styles on offer as well as the chosen one. A style named twice still appears once,
  // because the catalogue is what gets filtered.
  const styleIds = items.flatMap(item => (item.type === 'style' ? [...item.ids, item.selectId] : []))
  return {
    styleArr: platform.catalogue.styles.styles
      .filter(({ id }) => styleIds.includes(id))
      .map(style => showStyle(platform, style)),
    audioArr: showSounds(platform, sounds),
    actionTemplateArr: showActions(platform, actions),
  }
}
