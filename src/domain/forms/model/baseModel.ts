import type { CnetSetting, ControlNet, Style } from '#/foundation/api/records/forms'
import {
  type FormItem,
  type FormItemOf,
  findItem,
  isCnet,
  isPositionCnet,
  itemsOf,
  type StyleOption,
} from './FormItem'
import { CnetKindV2 } from './imageInputCatalog'

/** The families of generators. The style decides which one an app runs on, and not every control works with each. */
export enum BaseModel {
  SD1_5 = 'SD1.5',
  SDXL = 'SDXL',
  FLUX = 'FLUX',
  QWEN = 'QWEN',
}

const MODELS_OF_STYLES: Partial<Record<Style['sdVersion'], BaseModel>> = {
  'SD1.5': BaseModel.SD1_5,
  SDXL: BaseModel.SDXL,
  'flux.1dev': BaseModel.FLUX,
  'qwen-image': BaseModel.QWEN,
}

export const getSupportedModels = ({ styleSupport = [] }: Partial<ControlNet> = {}): BaseModel[] =>
  styleSupport.flatMap(version => MODELS_OF_STYLES[version] ?? [])

const firstStyle = (items: FormItem[]): StyleOption | undefined => findItem(items, 'style')?.styles[0]

export function baseModelOf(items: FormItem[]): BaseModel {
  const { isFLux, isFLux_s, isQWen, isXL } = firstStyle(items) ?? {}
  if (isFLux || isFLux_s) return BaseModel.FLUX
  if (isQWen) return BaseModel.QWEN
  return isXL ? BaseModel.SDXL : BaseModel.SD1_5
}

/** Runs in a few steps, and takes pictures and films as they are. */
export const isFastFlux = (items: FormItem[]) => firstStyle(items)?.isFLux_s ?? false

/** Understands pictures by itself: it has no use for controls. */
export const isQwenStyle = (items: FormItem[]) => firstStyle(items)?.isQWen ?? false

/** Marks the controls that the form's style cannot use; a run leaves them out. */
export function markControls(items: FormItem[], controlNets: ControlNet[]): FormItem[] {
  const model = baseModelOf(items)
  const hasFace = ({ cnets }: FormItemOf<'cnet'>) => cnets.some(({ cnetId }) => cnetId === CnetKindV2.FACE)
  const areFacesGiven = itemsOf(items, 'cnet').some(item => isPositionCnet(item) && hasFace(item))

  function isDisabled(item: FormItem, { cnetId, disabled }: CnetSetting) {
    // The faces of a group photo are its people's own.
    const isForPeople = cnetId === CnetKindV2.FACE && isCnet(item) && !isPositionCnet(item)
    if (isForPeople && areFacesGiven) return true
    const net = controlNets.find(({ id }) => id === cnetId)
    // Of older kinds nothing is known: they stay as they are.
    return net ? !getSupportedModels(net).includes(model) : disabled
  }

  const marked = items.map(item => {
    if (item.type !== 'cnet' && item.type !== 'groupPhoto') return item
    const cnets = item.cnets.map(cnet => ({ ...cnet, disabled: isDisabled(item, cnet) }))
    const isChanged = cnets.some(({ disabled }, index) => disabled !== item.cnets[index].disabled)
    return isChanged ? { ...item, cnets } : item
  })
  return marked.some((item, index) => item !== items[index]) ? marked : items
}
