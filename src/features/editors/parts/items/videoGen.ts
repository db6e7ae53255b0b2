/*
 * Adds, reads and changes the items of a film app, as functions from one list of items to the
 * next. A template overwrites words and music, so its way in and out has an order: rememberVideo
 * first, then chooseAction, and later removeAction with what was remembered. Nothing is kept here
 * between the calls; the caller holds on to the BeforeAction. Music goes through soundtrackOf and
 * setSoundtrack on both ways.
 */
import { addItem, changeItem, removeItem } from '#/domain/forms/model/changeItems'
import { type FormItem, type FormItemOf, findItem } from '#/domain/forms/model/FormItem'
import type { ActionTemplate, AudioTemplate } from '#/foundation/api/records/forms'
import { AI_SOUNDTRACK, playSound, type Soundtrack } from '../library/soundtracks'

// An app that makes films has three items: what happens in them, what is heard, and the template of both, if any.

const OWN = { isLock: true, version: 1 }
const TYPES = ['videoGen', 'audio', 'action'] as const

/**
 * Adds just the types that are missing, so what is there keeps its words and music, and a second
 * call adds nothing.
 */
export const addVideo = (items: FormItem[]): FormItem[] =>
  [{ type: 'videoGen' } as const, { type: 'audio', ...AI_SOUNDTRACK } as const, { type: 'action' } as const]
    .filter(({ type }) => !findItem(items, type))
    .reduce((list, item) => addItem(list, { ...item, ...OWN }), items)

export const removeVideo = (items: FormItem[]): FormItem[] =>
  TYPES.reduce((list, type) => removeItem(list, findItem(list, type)?.id ?? ''), items)

/**
 * A form without an audio item reads as no AI, no choice and no sounds, so callers needn't check
 * for one.
 */
export function soundtrackOf(items: FormItem[]): Soundtrack {
  const { useAi = false, selectId = '', audios = [] } = findItem(items, 'audio') ?? {}
  return { useAi, selectId, audios }
}

/**
 * Makes the audio item if there is none, so it also works on a form that addVideo hasn't prepared.
 */
export function setSoundtrack(items: FormItem[], soundtrack: Soundtrack): FormItem[] {
  const audio = findItem(items, 'audio')
  return audio
    ? changeItem(items, { id: audio.id, ...soundtrack })
    : addItem(items, { type: 'audio', ...OWN, ...soundtrack })
}

/** What a template has replaced. */
export interface BeforeAction extends Pick<FormItemOf<'videoGen'>, 'prompt' | 'inputs'> {
  soundtrack: Soundtrack
}

/**
 * Has to run before chooseAction, which replaces the prompt and empties the inputs.
 */
export function rememberVideo(items: FormItem[]): BeforeAction {
  const { prompt = '', inputs = [] } = findItem(items, 'videoGen') ?? {}
  return { prompt, inputs, soundtrack: soundtrackOf(items) }
}

/** A template brings its words, and the sound that was drawn from its own. */
export function chooseAction(items: FormItem[], lora: ActionTemplate, sound?: AudioTemplate): FormItem[] {
  // The item must be there before its id is looked up, for changeItem finds it by that id.
  const withAction = findItem(items, 'action') ? items : addItem(items, { type: 'action', ...OWN })
  const actionId = findItem(withAction, 'action')?.id ?? ''
  const videoId = findItem(items, 'videoGen')?.id ?? ''
  const chosen = changeItem(withAction, { id: actionId, selectId: lora.id, lora })
  // The inputs belonged to the old words, so they go with them.
  const worded = changeItem(chosen, { id: videoId, prompt: lora.prompt, inputs: [], isLock: true })
  return sound ? setSoundtrack(worded, playSound(sound)) : worded
}

/** Brings back what was there before. Music that was chosen since stays. */
export function removeAction(items: FormItem[], before: BeforeAction | undefined): FormItem[] {
  const action = findItem(items, 'action')
  if (!action) return items
  // If nothing was remembered, the words end up empty and the music is the AI's.
  const { prompt = '', inputs = [], soundtrack = AI_SOUNDTRACK } = before ?? {}
  const { selectId } = soundtrackOf(items)
  const hasSounds = Boolean(action.lora?.audios.length)
  // With waltz in the template, a selectId of waltz brings the old soundtrack back, while polka
  // counts as chosen since and stays.
  const isTemplates = !hasSounds || action.lora?.audios.some(({ id }) => id === selectId)
  const freed = changeItem(items, { id: action.id, selectId: '', lora: undefined })
  // Restored inputs come back unlocked; without inputs the item is locked, as addVideo makes it.
  const worded = changeItem(freed, {
    id: findItem(items, 'videoGen')?.id ?? '',
    ...{ prompt, inputs, isLock: inputs.length === 0 },
  })
  return isTemplates ? setSoundtrack(worded, soundtrack) : worded
}
