import { normalizeColorName } from '#/domain/forms/model/flowColors'
import type { DigitalAvatar } from '#/foundation/api/records/files'
import type {
  ActionTemplate,
  AudioTemplate,
  ControlNet,
  DescriptionInput,
  FormItem as StoredFormItem,
  Style,
} from '#/foundation/api/records/forms'
import { LogCategory, logger } from '#/foundation/log/logger'
import { createFormItem } from './createFormItem'
import type { FormItem, FormItemOf, StyleOption } from './FormItem'
import { readAction } from './readAction'
import { toStyleOption } from './toStyleOption'

/** The records that a stored form names by id. */
export type FormLookups = {
  styleArr?: Style[]
  audioArr?: AudioTemplate[]
  actionTemplateArr?: ActionTemplate[]
  digitalAvatar?: DigitalAvatar
  cnets?: ControlNet[]
}

/** A stored form as items; an empty list when it cannot be read. */
export function parseForm(text?: string, lookups?: FormLookups): FormItem[] {
  return readForm(text, lookups) ?? []
}

/**
 * As `parseForm`, but tells an empty form from an unreadable one, which gives nothing:
 * whoever saves what was read must not save over a form that is still there.
 */
export function readForm(text?: string, lookups: FormLookups = {}): FormItem[] | undefined {
  if (!text || text === '{}') return []
  try {
    const records: StoredFormItem[] = JSON.parse(text)
    if (!Array.isArray(records)) throw new Error('The stored form is not a list')
    return records.map(record => readItem(record, records, lookups))
  } catch (error) {
    logger.error(LogCategory.APP_BUILD, 'a stored form could not be read', error)
  }
}

function readItem(record: StoredFormItem, records: StoredFormItem[], lookups: FormLookups): FormItem {
  const created = createFormItem(record.type, record.title)
  const item: FormItem = { ...created, ...keepShape(created, record) }
  switch (item.type) {
    case 'description':
      return { ...item, inputs: item.inputs.map(readInput) }
    case 'videoGen': {
      const action = records.find(other => other.type === 'action')
      const template = action && lookups.actionTemplateArr?.find(({ id }) => id === action.selectId)
      return { ...item, inputs: item.inputs.map(readInput), prompt: template?.prompt ?? item.prompt }
    }
    case 'style': {
      const styles = readStyles(item.ids, lookups.styleArr)
      // The form of a workflow app brings its own placeholder.
      return styles.length ? { ...item, styles } : item
    }
    case 'audio': {
      const audio = lookups.audioArr?.find(({ id }) => id === item.selectId)
      if (audio) return { ...item, audios: [audio] }
      return item.useAi ? { ...item, audios: [{}] } : item
    }
    case 'action': {
      const template = lookups.actionTemplateArr?.find(({ id }) => id === item.selectId)
      return template ? { ...item, lora: readAction(template) } : item
    }
    case 'digital':
      return lookups.digitalAvatar?.id ? { ...item, avatarInfo: lookups.digitalAvatar } : item
    case 'cnet':
      return readCnet(item, lookups.cnets)
    case 'groupPhoto':
      return { ...item, enableFaceChange: readFaceMask(item, records) }
    default:
      return item
  }
}

/** Fields of a type that the item does not expect would break its readers: they keep their default. */
function keepShape(created: FormItem, record: StoredFormItem) {
  const defaults = new Map<string, unknown>(Object.entries(created))
  const fields = Object.entries(record).flatMap(([key, value]) => {
    const expected = defaults.get(key)
    if (value === null) return []
    if (expected === undefined || kindOf(value) === kindOf(expected)) return [[key, value]]
    if (typeof expected === 'string' && typeof value === 'number') return [[key, String(value)]]
    if (typeof expected === 'number' && value !== '' && Number.isFinite(Number(value))) {
      return [[key, Number(value)]]
    }
    return []
  })
  return Object.fromEntries(fields)
}

const kindOf = (value: unknown) => (Array.isArray(value) ? 'list' : typeof value)

function readInput(input: Partial<DescriptionInput>): DescriptionInput {
  const { id = '', title = '', value = '', description, tags, userValue } = input
  return {
    ...input,
    id,
    title,
    value,
    // Older forms don't say it: then it is a text in a picture's prompt, and a choice in a film's.
    inputType: input.inputType,
    allowCustomOption: input.allowCustomOption ?? false,
    color: normalizeColorName(input.color),
    tags: Array.isArray(tags) ? tags : description ? [description] : [],
    userValue: userValue ?? '',
  }
}

function readStyles(ids: string[], styles: Style[] = []): StyleOption[] {
  const offered = ids.length ? ids.map(id => styles.find(style => style.id === id)) : styles
  return offered.filter(style => style !== undefined).map(toStyleOption)
}

function readCnet(item: FormItemOf<'cnet'>, controlNets: ControlNet[] = []): FormItem {
  const id = item.cnetId || item.cnet.id
  const net = controlNets.find(controlNet => controlNet.id === id)
  const image = item.refIds.length ? { imgData: '', path: '' } : { imgData: item.imgData }
  return {
    ...item,
    ...image,
    position: readPosition(item.position),
    cnet: {
      ...item.cnet,
      id,
      text: net?.title ?? '',
      staticImg: net?.coverImage ?? '',
      xlDisabled: net?.xlDisabled ?? false,
      imgData: image.imgData,
    },
  }
}

/** A face's position may be stored as text. */
function readPosition(stored: unknown) {
  const position = typeof stored === 'string' && stored.trim() ? Number(stored) : stored
  return Number.isInteger(position) ? (position as number) : undefined
}

/** Bit k set: face k has no picture of its own and stays as it is. */
function readFaceMask({ maskBox, enableFaceChange }: FormItemOf<'groupPhoto'>, records: StoredFormItem[]) {
  const positions = records
    .filter(record => record.type === 'cnet')
    .map(({ position }) => readPosition(position))
    .filter(position => position !== undefined)
  if (positions.length >= maskBox.length) return enableFaceChange
  return positions.reduce((mask, position) => mask & ~(1 << position), (1 << maskBox.length) - 1)
}
