import type { FlowNodeOf } from '#/domain/workflows/model/FlowNode'

/** What the editor shows and changes of a canvas. Only the inputs know the files of its own pictures. */
export type CanvasContent = Pick<FlowNodeOf<'2040'>['data'], 'title' | 'canvasInfo' | 'input'>

/** 'live' shows a gesture that is under way; the 'step' that ends it can be undone. What is 'lasting' undo leaves alone. */
export type ChangeCanvas = (
  update: (content: CanvasContent) => Partial<CanvasContent>,
  as: 'live' | 'step' | 'lasting',
) => void
