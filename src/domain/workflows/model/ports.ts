/*
 * Derives a node's ports from its current settings and changes nothing itself. Settle calls both
 * exported functions and puts the results into the node's data. The ports built here take the id
 * of the item behind them, which lets settle match them with earlier ports and keep their lines.
 * Types without such settings hand back the ports that they already have.
 */
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { FlowPort } from '#/foundation/api/records/workflows'
import { fileNameOfUrl } from '#/foundation/media/assetUrls'
import { canvasPorts } from './canvasLinks'
import { createPort } from './createPort'
import type { FlowNode, FlowPrompt, LlmInfo } from './FlowNode'
import { OutputNodeType, PortType } from './nodeTypes'

/** What a node takes, by its settings. */
export function inputPorts({ type, data }: FlowNode): FlowPort[] {
  switch (type) {
    case OutputNodeType.Image:
      return data.form.flatMap(itemPorts)
    case OutputNodeType.Text:
      return [...promptPorts(data.llmInfo.prompt), ...data.llmInfo.images.flatMap(picturePort)]
    case OutputNodeType.Video: {
      const { prompt, frames } = data.videoInfo
      return [...promptPorts(prompt), ...frames.map(({ id }) => createPort(PortType.Image, id))]
    }
    case OutputNodeType.LongVideo:
      return data.mergeInfo.seq.map(({ id }) => createPort(PortType.Video, id))
    case OutputNodeType.Canvas:
      return canvasPorts(data)
    default:
      return data.input
  }
}

/** An AI text gives one text for each answer that it is asked for; all others give one thing. */
export const outputPorts = ({ type, data }: FlowNode): FlowPort[] =>
  type === OutputNodeType.Text
    ? data.llmInfo.outputConfig.map(({ id, title }) => createPort(PortType.Text, id, { title }))
    : data.output

function itemPorts(item: FormItem): FlowPort[] {
  if (item.type === 'description') return promptPorts(item)
  // A picture still being uploaded has no port for now, so settle also drops a line that led to
  // it.
  if (item.type !== 'cnet' || item.isUploading) return []
  const { id, cnet, isLock, path, position, cnetId, imgData } = item
  // Only a locked item passes on its own picture. Unlocked, this is false and spreads to nothing,
  // so the port has no imageUrl and settle lets a line lead to it.
  const own = isLock && {
    imageUrl: /^https?:/i.test(imgData) ? fileNameOfUrl(imgData) : imgData,
    ...(path && { path }),
    ...(cnetId !== undefined && { cnetId }),
    ...(position !== undefined && { position }),
  }
  return [createPort(PortType.Image, id, { title: cnet.text ?? '', ...own })]
}

const promptPorts = (prompt: Pick<FlowPrompt, 'inputs'> | null): FlowPort[] =>
  (prompt?.inputs ?? []).map(({ id, title }) => createPort(PortType.Text, id, { title }))

/**
 * The path goes along only with a picture address; an empty address leaves a port that a line can
 * fill.
 */
const picturePort = ({ id, title, imageUrl, path, isUploading }: LlmInfo['images'][number]): FlowPort[] =>
  isUploading ? [] : [createPort(PortType.Image, id, { title, ...(imageUrl && { imageUrl, path }) })]
