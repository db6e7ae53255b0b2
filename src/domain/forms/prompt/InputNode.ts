import { DecoratorNode, type EditorConfig, type LexicalNode, type NodeKey } from 'lexical'
import type { DescriptionInput } from '#/foundation/api/records/forms'

/** An input among the words of a prompt editor. It knows its id alone: the editor writes the label into its chip. */
export class InputNode extends DecoratorNode<null> {
  __id: DescriptionInput['id']

  constructor(id: DescriptionInput['id'] = '', key?: NodeKey) {
    super(key)
    this.__id = id
  }

  static override getType() {
    return 'input'
  }

  static override clone(node: InputNode) {
    return new InputNode(node.__id, node.__key)
  }

  static override importJSON() {
    return new InputNode()
  }

  get inputId() {
    return this.getLatest().__id
  }

  override createDOM({ theme }: EditorConfig) {
    const chip = document.createElement('span')
    chip.className = theme.input
    chip.dataset.input = this.__id
    chip.contentEditable = 'false'
    chip.role = 'button'
    chip.tabIndex = 0
    return chip
  }

  override updateDOM() {
    return false
  }

  override getTextContent() {
    return `\${${this.__id}}`
  }

  override decorate() {
    return null
  }

  /** Backspace takes it away at once, instead of choosing it first. */
  override isKeyboardSelectable() {
    return false
  }
}

export const $isInputNode = (node?: LexicalNode | null): node is InputNode => node instanceof InputNode
