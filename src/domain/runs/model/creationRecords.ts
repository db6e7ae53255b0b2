/*
 * Turns stored pictures into records with their size and inputs ready for use. Parameters of
 * workflow apps are first rewritten as form parameters, so that a single parser can read both
 * kinds; face swaps have a parser of their own. The helpers at the end look into a stored form or
 * parameter text directly.
 */
import { randomId } from '#/analytics/visitor/visitorIds'
import { getFormItemTypes } from '#/domain/apps/model/abilityName'
import { nodeToFormItems } from '#/domain/apps/model/appGraph'
import { isFormApp } from '#/domain/apps/model/appKind'
import { nodeParamToForm } from '#/domain/apps/model/nodeParams'
import { parseSizeTag } from '#/domain/apps/model/resultSize'
import { listOf, readObject } from '#/domain/apps/model/storedParam'
import type { ListPage } from '#/foundation/api/records/common'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { parseSimpleParam, type SimpleParam } from './creationParams'
import { TaskRecord } from './TaskRecord'
import { parseFaceSwapParam } from './toolParams'

const MAX_INPUT_PICTURES = 4
const UUID_LENGTH = 12

const toEnterParams = ({ images, texts }: SimpleParam) => ({
  images: images.slice(0, MAX_INPUT_PICTURES),
  descriptions: texts,
})

/** A generated work with its size and inputs. The parameters of a workflow app come as a form app has them. */
export function normalizeCreationRecord(record: ResultImage, isFaceSwap = false) {
  // A record without app info also takes the conversion.
  const image = record.appInfo && isFormApp(record.appInfo) ? record : toFormRecord(record)
  const { param, appInfo, creationInfo } = image
  const inputs = isFaceSwap ? parseFaceSwapParam(param) : parseSimpleParam({ param, form: appInfo?.form })
  // The order matters: the parsed size replaces fields of the same name in the record. The `uuid`
  // is new at each call, so it can't identify a picture across two readings.
  return {
    ...image,
    ...parseSizeTag(creationInfo),
    uuid: randomId(UUID_LENGTH),
    enterParams: toEnterParams(inputs),
  }
}
export type CreationRecord = ReturnType<typeof normalizeCreationRecord>

function toFormRecord(record: ResultImage): ResultImage {
  const { appInfo } = record
  // Both are written back as JSON text, the form in which the parser expects them.
  return {
    ...record,
    param: JSON.stringify(nodeParamToForm(record.param)),
    ...(appInfo && { appInfo: { ...appInfo, form: JSON.stringify(nodeToFormItems(appInfo.node)) } }),
  }
}

/**
 * The arrow keeps the index that `map` passes from landing in `isFaceSwap`.
 */
export const normalizeCreationPage = ({ list, page }: ListPage<ResultImage>) => ({
  list: list?.map(record => normalizeCreationRecord(record)),
  page,
})

/** Size and inputs of a finished task's picture. */
export function summarizeTaskInputs(image: ResultImage) {
  const { size } = nodeParamToForm(image.param)
  // The task record picks the reader that suits the picture's kind of app.
  return {
    ...parseSizeTag(image.creationInfo),
    enterParams: toEnterParams(TaskRecord.unsafe_from(image).parseSimpleParam()),
    sizeId: size?.sizeId ?? '1',
  }
}

export const formHasVideoInput = (form?: string) =>
  getFormItemTypes(form).some(type => type === 'video' || type === 'videoGen')

/** The pictures of a stored run; nothing when it had none. */
export function getCnetList(param?: string) {
  const pictures = listOf(readObject(param)?.cnet)
  // Undefined instead of an empty list, hence the `?? []` in the caller below.
  return pictures.length ? pictures : undefined
}

export function getFirstCnetImage(param?: string) {
  const [picture] = getCnetList(param) ?? []
  return picture && { imageUrl: picture.imageUrl ?? '', path: picture.path ?? '' }
}
