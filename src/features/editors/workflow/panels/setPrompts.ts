/*
 * Writes an edited prompt into a node of the graph. Each setter takes the node's id first and
 * gives back a function from a graph and a prompt to the changed graph, so a prompt editor can use
 * it without knowing the kind of node.
 */
import { createFormItem } from '#/domain/forms/model/createFormItem'
import { type FormItem, findItem } from '#/domain/forms/model/FormItem'
import type { Prompt } from '#/domain/forms/prompt/promptItem'
import { changeNode } from '#/domain/workflows/model/changeGraph'
import { createPrompt } from '#/domain/workflows/model/createFlowNode'
import type { FlowGraph, FlowPrompt } from '#/domain/workflows/model/FlowNode'

/**
 * Keeps the other fields of the earlier prompt, or of a new one if there was none, and copies just
 * three fields of each input.
 */
const toFlowPrompt = (before: FlowPrompt | null, { text, inputs }: Prompt): FlowPrompt => ({
  ...(before ?? createPrompt()),
  text,
  inputs: inputs.map(({ id, title, color }) => ({ id, title, color })),
})

// Each kind of node keeps its prompt in a place of its own.

export const setImagePrompt =
  (nodeId: string) =>
  (graph: FlowGraph, { text, inputs }: Prompt): FlowGraph =>
    changeNode<'2010'>(graph, nodeId, ({ form }) => {
      const item = findItem(form, 'description')
      const described = { ...(item ?? createFormItem('description')), text, inputs } as FormItem
      // An existing description keeps its place in the form; a missing one is added at the end.
      return { form: item ? form.map(other => (other === item ? described : other)) : [...form, described] }
    })

export const setLlmPrompt = (nodeId: string) => (graph: FlowGraph, prompt: Prompt) =>
  changeNode<'2020'>(graph, nodeId, ({ llmInfo }) => ({
    llmInfo: { ...llmInfo, prompt: toFlowPrompt(llmInfo.prompt, prompt) },
  }))

export const setVideoPrompt = (nodeId: string) => (graph: FlowGraph, prompt: Prompt) =>
  changeNode<'2050'>(graph, nodeId, ({ videoInfo }) => ({
    videoInfo: { ...videoInfo, prompt: toFlowPrompt(videoInfo.prompt, prompt) },
  }))
