/*
 * Collects wishes for an ID photo in a sheet over the picture and starts a run with them. Each
 * control writes into one map from input id to text, and nothing touches the form until the user
 * confirms. `create` then reports the intention, closes the sheet, merges the wishes into a copy
 * of the form nodes and hands that to `runApp`. `StyleWish` holds no state of its own: it shows
 * the value from the map and sends each change back up.
 */
import { useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import type { FormItem } from '#/domain/forms/model/FormItem'
import type { Result } from '#/domain/runs/model/readResult'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { runApp } from '#/domain/runs/start/runApp'
import type { Publication } from '#/foundation/api/records/apps'
import { userSceneName } from '#/foundation/api/userSceneApi'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { ElementId } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { PictureSheet } from '#/phone-kit/PictureSheet'
import type { LiftParams } from '#/phone-kit/useLiftedPicture'
import { Button } from '#/ui-kit/controls/Button'
import { EditorTitleBar } from '#/ui-kit/controls/EditorTitleBar'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './IDPhotoWishes.module.css'

/**
 * Passed as `maxLength` to the text fields for hair and clothes.
 */
const MAX_LENGTH = 1000

/** What the form is given, and what the swatch shows. */
const COLOURS: { value: string; look: string; name: TextKey }[] = [
  { value: '', look: '', name: 'CropScale_Original_Title' },
  { value: 'red', look: '#D81018', name: 'BackgroundColor_Red_Label' },
  { value: 'blue', look: '#0F9DFF', name: 'BackgroundColor_Blue_Label' },
  { value: 'white', look: 'var(--white)', name: 'BackgroundColor_White_Label' },
  { value: 'gray', look: 'var(--gray-400)', name: 'BackgroundColor_Gray_Label' },
]

export interface IDPhotoWishesProps {
  app: Publication
  /** Holds the photo already. */
  formNode: FormItem[]
  image: Result
  /**
   * Handed on to `PictureSheet` as its `lift`.
   */
  animParams?: LiftParams
}

/**
 * Used by the title bar and by `create`. `void` drops the result, so neither waits for the popup
 * to be gone.
 */
const close = () => void popStack(PopupId.FilterCustomPopup)

/**
 * Narrows the type for `find` and `map` alike. A description without inputs does not count, so it
 * is neither shown nor changed.
 */
const isDescription = (item: FormItem): item is Extract<FormItem, { type: 'description' }> =>
  item.type === 'description' && item.inputs.length > 0

/** Another background, other hair, other clothes for an ID photo. */
export function IDPhotoWishes({ app, formNode, image, animParams }: IDPhotoWishesProps) {
  const description = formNode.find(isDescription)
  // The inputs are told apart by position alone: first background, then hair, then clothes. A form
  // with two inputs shows no clothes section, and one without a description shows none of the
  // three.
  const [background, hair, clothes] = description?.inputs ?? []
  // Keyed by input id. A missing key means that the user has not touched that input.
  const [wishes, setWishes] = useState<Record<string, string>>({})
  // A ref changes at once, without waiting for a render, so a second press right after the first
  // already sees it. It is not reset: one mounted sheet starts one run at most.
  const isStarted = useRef(false)
  // Builds on the latest map rather than the one from this render, so wishes set in quick
  // succession do not overwrite each other.
  const wish = (id: string, value: string) => setWishes(known => ({ ...known, [id]: value }))

  async function create() {
    if (isStarted.current) return
    isStarted.current = true
    const user_scene = userSceneName(image) ?? ''
    tracker.action.generate_intention({
      app_id: app.id,
      ability_name: StudioTool.IDPhoto,
      object_type: 'image',
      generate_location: 'create',
      origin: 'task_list',
      user_scene,
      tag_id: '',
    })
    // Closed before the run is awaited, so the sheet does not stay open while `runApp` works.
    close()
    // `||` lets an empty wish fall back to the input's own value, just like a missing one. With
    // wishes `{ a: 'red', b: '' }`, input `a` gets `red` as its `userValue`, while `b` keeps its
    // `value`. Items and inputs are copied, so the `formNode` that was passed in stays as it was.
    const filled = formNode.map(item =>
      isDescription(item)
        ? {
            ...item,
            inputs: item.inputs.map(input => ({ ...input, userValue: wishes[input.id] || input.value })),
          }
        : item,
    )
    const { task } = await runApp({ app, formNode: filled })
    // Reported only when the run gave a task, unlike the intention above, which is reported before
    // the outcome is known.
    if (task) tracker.action.others_filters_customize_generate({ user_scene })
  }

  return (
    <PictureSheet id={ElementId.filterSheet} src={image.url} lift={animParams}>
      <div className={styles.bar}>
        <EditorTitleBar title={i18n.get('Custom_Title')} onClose={close} onUpdate={() => void create()} />
      </div>
      {background && (
        <fieldset className={styles.colours}>
          <legend className={styles.name}>{i18n.get('BackgroundColor_Title')}</legend>
          {COLOURS.map(({ value, look, name }) => (
            <button
              key={value}
              type="button"
              aria-label={i18n.get(name)}
              aria-pressed={(wishes[background.id] ?? '') === value}
              className={styles.colour}
              style={{ background: look }}
              onClick={() => wish(background.id, value)}
            >
              {!value && <SvgIcon icon="base-noColor" size={20} />}
            </button>
          ))}
        </fieldset>
      )}
      {hair && (
        <StyleWish
          title={i18n.get('HairStyle_Title')}
          placeholder={i18n.get('HairStyle_Placeholder_Title')}
          ideas={hair.tags}
          value={wishes[hair.id] ?? ''}
          onChange={value => wish(hair.id, value)}
        />
      )}
      {clothes && (
        <StyleWish
          title={i18n.get('ClothingStyle_Title')}
          placeholder={i18n.get('ClothingStyle_Placeholder_Title')}
          ideas={clothes.tags}
          value={wishes[clothes.id] ?? ''}
          onChange={value => wish(clothes.id, value)}
        />
      )}
    </PictureSheet>
  )
}

interface StyleWishProps {
  title: string
  placeholder: string
  /**
   * Without ideas the dice button is left out.
   */
  ideas?: string[]
  value: string
  onChange: (value: string) => void
}

function StyleWish({ title, placeholder, ideas = [], value, onChange }: StyleWishProps) {
  function surprise() {
    // The current text is taken out first, so that a press brings a change whenever there is
    // another idea.
    const others = ideas.filter(idea => idea !== value)
    // With ideas a, b, c and b shown, a and c are left; a random 0.7 gives floor(1.4) = 1, so c.
    // If nothing is left, index 0 yields `undefined` and the current value stays.
    onChange(others[Math.floor(Math.random() * others.length)] ?? value)
  }
  return (
    <div className={styles.style}>
      <div className={styles.head}>
        <h2 className={styles.name}>{title}</h2>
        {ideas.length > 0 && (
          <Button type="dark_secondary" size="mini" icon="base-dice" onClick={surprise}>
            {i18n.get('Random_Button_Title')}
          </Button>
        )}
      </div>
      <TextInput
        value={value}
        maxLength={MAX_LENGTH}
        aria-label={title}
        placeholder={placeholder}
        suffix={
          value && (
            <button
              type="button"
              className={styles.clear}
              aria-label={i18n.get('Common_Delete_Action')}
              onClick={() => onChange('')}
            >
              <SvgIcon icon="base-solidDelete" size={20} />
            </button>
          )
        }
        onChange={({ target }) => onChange(target.value)}
      />
    </div>
  )
}
