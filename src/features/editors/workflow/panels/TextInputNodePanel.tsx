/*
 * Edits a text input node: its title, and a list of examples shown as tags. Each change to the
 * examples writes a new list to the draft, while the field for a new example exists only in local
 * state until its text is given. Enter in that field can open the next one, up to the limit.
 */
import { useEffect, useRef, useState } from 'react'
import { EditableTag } from '#/features/editors/parts/EditableTag'
import { useTypedName } from '#/features/editors/parts/useTypedName'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { leaveOnEnter } from '#/ui-kit/leaveOnEnter'
import { NodeSection } from './NodeSection'
import styles from './TextInputNodePanel.module.css'
import { useNode } from './useNode'

const TITLE_LENGTH = 50
/**
 * Checked in two places. With 28 examples, Enter adds the 29th and opens a field for the 30th;
 * with 29, the sum is 30, which is not below the limit, and no further field opens. The button is
 * disabled from 30 on.
 */
const MOST_EXAMPLES = 30

/** What people are asked for, and what they can press instead of writing. */
export function TextInputNodePanel({ nodeId }: { nodeId: string }) {
  const { node, change } = useNode<'1020'>(nodeId)
  // A node without a list is treated as one with no examples.
  const { title, exampleList = [] } = node.data
  const { typed, type, leave } = useTypedName(title, next => change(() => ({ title: next })))
  const [isAdding, setIsAdding] = useState(false)
  const addRef = useRef<HTMLButtonElement>(null)
  const example = i18n.get('Text_Example_List_Extra_Form_Title')
  // Replaces the whole list, built from the one last rendered.
  const setExamples = (examples: string[]) => change(() => ({ exampleList: examples }))

  // The field of a new example is gone once a key has ended it. Another press adds the next.
  useEffect(() => {
    // The body has the focus when the focused field was removed. If one has clicked into something
    // else, the focus stays there.
    if (!isAdding && exampleList.length && document.activeElement === document.body) addRef.current?.focus()
  }, [isAdding])

  return (
    <>
      <NodeSection title={i18n.get('Text_Example_List_Extra_Title')}>
        <TextInput
          value={typed ?? title}
          dir="auto"
          maxLength={TITLE_LENGTH}
          placeholder={i18n.get('Text_Example_List_Extra_Title_Placeholder')}
          aria-label={i18n.get('Text_Example_List_Extra_Title')}
          onChange={({ target }) => type(target.value)}
          onBlur={leave}
          onKeyDown={leaveOnEnter}
        />
      </NodeSection>
      <NodeSection title={example}>
        <div className={styles.examples}>
          {exampleList.map((text, index) => (
            <EditableTag
              // biome-ignore lint/suspicious/noArrayIndexKey: two examples can be alike, and none moves
              key={`${index} ${text}`}
              editable
              deletable
              label={`${example} ${index + 1}`}
              onChange={next => setExamples(exampleList.with(index, next))}
              onClose={() => setExamples(exampleList.toSpliced(index, 1))}
            >
              {text}
            </EditableTag>
          ))}
          {isAdding && (
            <EditableTag
              // After Enter one writes the next, in a field of its own.
              key={`new ${exampleList.length}`}
              editable
              createByEdit
              label={example}
              onChange={text => {
                // The last call within one event wins, so onEnter can keep the adding going only
                // when it comes after this one.
                setIsAdding(false)
                // The longer list also changes the key of the new field, for example from "new 2"
                // to "new 3", which gives an empty one.
                setExamples([...exampleList, text])
              }}
              onClose={() => setIsAdding(false)}
              onEnter={() => exampleList.length + 1 < MOST_EXAMPLES && setIsAdding(true)}
            >
              {''}
            </EditableTag>
          )}
          <Button
            ref={addRef}
            type="secondary"
            size="mini"
            disabled={isAdding || exampleList.length >= MOST_EXAMPLES}
            onClick={() => setIsAdding(true)}
          >
            {i18n.get('Text_Example_List_Extra_Add_Button')}
          </Button>
        </div>
      </NodeSection>
    </>
  )
}
