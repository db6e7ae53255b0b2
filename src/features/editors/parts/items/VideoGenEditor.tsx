/*
 * Puts the soundtrack tools, the action template and the prompt of a generated film on one card.
 * What it shows is read from the whole item list, since the template and the soundtrack are not
 * taken from the videoGen item alone; changes go back as updaters from the videoGen module.
 */
import { type ReactNode, useRef } from 'react'
import { type FormItemOf, findItem } from '#/domain/forms/model/FormItem'
import type { ActionTemplate } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import type { ItemsProps } from '../ItemProps'
import { ActionTemplateTile } from '../library/ActionTemplateTile'
import { SoundtrackTools } from '../library/SoundtrackTools'
import { FilmCard } from './FilmCard'
import {
  type BeforeAction,
  chooseAction,
  rememberVideo,
  removeAction,
  removeVideo,
  setSoundtrack,
  soundtrackOf,
} from './videoGen'

interface VideoGenEditorProps extends ItemsProps {
  item: FormItemOf<'videoGen'>
  /** Where it is said what happens in the films. A template says it itself. */
  renderPrompt: (item: FormItemOf<'videoGen'>, isReadOnly: boolean, isNew: boolean) => ReactNode
  /** It has just been added: one writes at once. */
  isNew: boolean
}

/** Films from words, with a soundtrack. */
export function VideoGenEditor({ item, items, onChange, renderPrompt, isNew }: VideoGenEditorProps) {
  // What removeAction gets to restore from. It lives only as long as this component, so after a
  // remount it is undefined.
  const before = useRef<BeforeAction>(undefined)
  const action = findItem(items, 'action')?.lora

  function choose(template: ActionTemplate) {
    // Remembered only when no template is set. Going from one template to another keeps the first
    // memory, which would otherwise be overwritten with the earlier template's state.
    if (!action) before.current = rememberVideo(items)
    const { audios } = template
    // With 4 audios a draw of 0.6 gives index 2; an empty list gives undefined.
    const sound = audios[Math.floor(Math.random() * audios.length)]
    onChange(present => chooseAction(present, template, sound))
  }

  return (
    <FilmCard
      title={i18n.get('Generate_Video_Filter_Build')}
      isLock={item.inputs.length === 0}
      tools={
        <SoundtrackTools
          soundtrack={soundtrackOf(items)}
          onChange={soundtrack => onChange(present => setSoundtrack(present, soundtrack))}
        />
      }
      onDelete={() => onChange(removeVideo)}
    >
      <ActionTemplateTile
        action={action}
        onChoose={choose}
        onRemove={() => onChange(present => removeAction(present, before.current))}
      />
      {renderPrompt(item, action !== undefined, isNew)}
    </FilmCard>
  )
}
