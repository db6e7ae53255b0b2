/*
 * Puts lines of text on a picture, lets them be styled, moved and rewritten, and saves the result.
 * The lines live in a scene outside React, held in a ref; the scene reports its words through
 * onChange, and the copy in state serves the key buttons and the question on leaving. Rewriting a
 * line opens TextNodeEditor above the sheet and sends each change to the scene. Saving drops
 * untouched lines, checks the rest, and renders the scene over the full image.
 */
import { type KeyboardEvent, useEffect, useEffectEvent, useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import { IMAGE_ABILITY } from '#/domain/apps/model/abilityName'
import { hasProhibitedWord } from '#/domain/forms/model/prohibitedWords'
import { loadWordArtFont } from '#/domain/forms/model/wordArt/wordArtFonts'
import { useTaskStore } from '#/domain/runs/tasks/useTaskStore'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { closeOnceCovered, openStack, popStack } from '#/navigation/popupStack'
import { useDisableBackRule } from '#/navigation/usePopupBack'
import { type LiftParams, useLiftedPicture } from '#/phone-kit/useLiftedPicture'
import { showConfirm } from '#/ui-kit/feedback/showConfirm'
import { createTextScene, type TextScene } from './createTextScene'
import { EditedPicture } from './EditedPicture'
import { PhotoSheet } from './PhotoSheet'
import { renderOver } from './renderPicture'
import { submitEditedImage } from './submitEditedImage'
import styles from './TextSheet.module.css'
import { TextStylePicker } from './TextStylePicker'
import type { TextPreset } from './textStyles'
import { usePictureBox } from './usePictureBox'

const MAX_TEXTS = 3
const FREE = { width: 0, height: 32 }
const NO_LIFT: LiftParams = {}
/**
 * Also serves as a marker: save() compares by identity, so it means that no trackParam was given.
 * Another object with the same values would not count as coming from the emoji.
 */
const FROM_EMOJI = { source: 'auto_enter', user_scene: 'emoji' }

export interface TextSheetProps {
  imageUrl: string
  imageId: Id
  trackParam?: { user_scene: string; source: string }
  animParams?: LiftParams & { src?: string | null }
  /** Where the finished emoji may be posted. */
  postPublishCommentOptions?: { relatedResourceId: Id }
}

/** Not if somebody stays with their words. */
const close = () => void popStack(PopupId.EditTextPopup).catch(() => {})
/**
 * Spaces, tabs and line breaks count as nothing, so a text made of these alone is blank.
 */
const isBlank = (words: string) => !words.replace(/\s/g, '')
/** Words with blanks between their letters are the same words. */
const isRefused = (words: string) => hasProhibitedWord(words) || hasProhibitedWord(words.replace(/\s/g, ''))

/** Lays up to three lines of text over a picture. */
export function TextSheet({
  imageUrl,
  imageId,
  trackParam = FROM_EMOJI,
  animParams = NO_LIFT,
  postPublishCommentOptions,
}: TextSheetProps) {
  const { source, user_scene } = trackParam
  const placeRef = useRef<HTMLDivElement>(null)
  const hostRef = useRef<HTMLDivElement>(null)
  const pictureRef = useRef<HTMLDivElement>(null)
  // Undefined until the picture is measured and again after the sheet is gone, so users of the ref
  // have to check it.
  const sceneRef = useRef<TextScene>(undefined)
  const { picture, measure } = usePictureBox(placeRef, FREE)
  // A copy of the scene's words in its order; the index in it is what choose() hands to the scene.
  const [texts, setTexts] = useState<string[]>([])
  const [isBusy, setIsBusy] = useState(false)
  const [isWriting, setIsWriting] = useState(false)
  // A ref and not state, because the back rule may run right after save() sets it, before another
  // render.
  const isFinished = useRef(false)
  useLiftedPicture(pictureRef, animParams, picture !== undefined)
  useDisableBackRule((leave, stay) => {
    // Being finished is checked before being busy: a rule from the last render may still see
    // isBusy as true, and it must let the saved sheet go.
    if (texts.length === 0 || isFinished.current) leave()
    // The question would still stand there once all is saved.
    else if (isBusy) stay()
    else
      showConfirm({
        title: i18n.get('TextStyle_Leave_Title'),
        cancelText: i18n.get('Remix_Leave_Cancel'),
        okText: i18n.get('Background_Cutout_Leave_Popup_Leave_Button'),
        onOk: leave,
        onCancel: stay,
      })
  })

  useEffect(() => {
    tracker.exposure.text_edit_page_show({ source, user_scene })
  }, [source, user_scene])

  // Rewrites the chosen line. The scene's write() takes no index, so the line has to be chosen
  // before this is called.
  function write(words: string) {
    const scene = sceneRef.current
    if (!scene) return
    // Holds the latest words for onClose. It starts with the words given, so closing without a
    // keystroke is checked as well.
    let written = words
    setIsWriting(true)
    openStack(PopupId.TextNodeEditor, {
      initialValue: words,
      // Runs on each keystroke, unchecked, so the picture can show refused words for as long as
      // the field is open.
      onChange: changed => {
        written = changed
        scene.write(changed)
      },
      // However the field closes: no line stays blank, and none says what may not be said.
      onClose: () => {
        // Reset first, since the branches below may return early. A refused or blank line is then
        // turned back into the placeholder, which save() leaves out unless it is rewritten.
        setIsWriting(false)
        if (isRefused(written)) Toast.error(i18n.get('EmojiEdit_Description_Prohibited_Toast'))
        else if (isBlank(written)) Toast.info(i18n.get('Atomic_Error_Text_Blank'))
        else return
        scene.write(i18n.get('EmojiEdit_Input_Placeholder'))
      },
    })
  }
  // Lets the effect below call the write() of the latest render without listing it as a
  // dependency.
  const onEdit = useEffectEvent(write)

  useEffect(() => {
    const host = hostRef.current
    if (!host || !picture) return
    // A new box moves the existing scene along; making another one would lose the lines already
    // placed.
    if (sceneRef.current) sceneRef.current.follow(picture)
    else
      sceneRef.current = createTextScene({
        host,
        picture,
        onEdit: words => onEdit(words),
        onChange: setTexts,
      })
  }, [picture])
  // Kept apart from the effect above on purpose. As its cleanup, this would destroy the scene
  // whenever the picture's box changes; here it waits until the sheet is unmounted.
  useEffect(
    () => () => {
      // Clearing the ref matters too: an add() still waiting for its font then finds no scene to
      // draw into.
      sceneRef.current?.destroy()
      sceneRef.current = undefined
    },
    [],
  )

  /** The scene, with this text chosen. */
  function choose(index: number) {
    // The scene is returned so that a key handler can choose a text and act on it in one
    // expression.
    sceneRef.current?.choose(index)
    return sceneRef.current
  }

  async function add({ onPicture }: TextPreset) {
    // A line that was made before its letters came would keep the width of others.
    await loadWordArtFont(onPicture.fontFamily)
    // Read after the wait, for the count as for the scene. With two lines placed and two taps
    // waiting, the first to go on makes three, and the second sees three and gets the message.
    const scene = sceneRef.current
    // Counted now: several taps may have waited for the letters.
    if (scene && scene.readAll().length >= MAX_TEXTS) {
      Toast.info(i18n.get('EmojiEdit_TextLimit_Toast', { number: MAX_TEXTS }))
      return
    }
    tracker.exposure.emoji_add_text_click({ source })
    scene?.add(i18n.get('EmojiEdit_Input_Placeholder'), onPicture)
  }

  async function save() {
    // The same scene is used for checking and drawing, even though there is a wait in between.
    const scene = sceneRef.current
    tracker.action.generate_intention({
      ability_name: IMAGE_ABILITY,
      object_type: 'image',
      generate_location: 'create',
      origin: 'task_list',
      user_scene,
    })
    if (isBusy) return
    // What nobody has written is not part of the picture.
    scene?.drop(i18n.get('EmojiEdit_Input_Placeholder'))
    // Counted after the drop: one written line and one placeholder leave 1 and go on, a lone
    // placeholder leaves 0 and stops here.
    if (!scene?.readAll().length) {
      Toast.info(i18n.get('Atomic_Error_Text_Blank'))
      return
    }
    // Checked again although the field checks on closing, so no refused line that is in the scene
    // at this point gets rendered.
    if (scene.readAll().some(isRefused)) {
      Toast.error(i18n.get('EmojiEdit_Description_Prohibited_Toast'))
      return
    }
    // Taken before the submit, so it names the newest task from before this save; the result popup
    // gets it as its after parameter. Undefined if there were no tasks.
    const newestTask = useTaskStore.getState().tasks[0]?.id
    setIsBusy(true)
    // The draw function is handed over without its scene, so it must not rely on this.
    const isSaved = await submitEditedImage(imageId, () => renderOver(imageUrl, scene.draw))
    setIsBusy(false)
    // After a failed save the sheet stays as it is, and leaving it still asks first.
    if (!isSaved) return
    isFinished.current = true
    tracker.action.text_edit_page_finish({ source, user_scene })
    // Who came here with a new emoji wants to see it whole.
    if (trackParam === FROM_EMOJI) {
      // The result is opened first and this sheet goes once it is covered, so the page below does
      // not show in between.
      openStack(PopupId.EmojiResult, { after: newestTask, postPublishCommentOptions })
      closeOnceCovered(PopupId.EditTextPopup)
    } else close()
  }

  return (
    <PhotoSheet
      title={i18n.get('TextStyle_Title')}
      isBusy={isBusy}
      onClose={close}
      onSave={() => void save()}
      tools={<TextStylePicker onSelectFont={preset => void add(preset)} />}
      className={styles.sheet}
    >
      <div ref={placeRef} className={styles.place} data-writing={isWriting}>
        <EditedPicture
          ref={pictureRef}
          url={imageUrl}
          box={picture}
          onLoad={measure}
          className={styles.picture}
        />
        <div ref={hostRef} className={styles.host} />
        {texts.map((words, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a text is known by its place.
          <TextKeys key={index} words={words} scene={() => choose(index)} onEdit={() => write(words)} />
        ))}
      </div>
    </PhotoSheet>
  )
}

/**
 * Steps in screen directions: right and down are positive. Keys that are not listed give undefined
 * and fall through to the other cases.
 */
const STEPS: Record<string, [right: number, down: number]> = {
  ArrowLeft: [-1, 0],
  ArrowRight: [1, 0],
  ArrowUp: [0, -1],
  ArrowDown: [0, 1],
}

interface TextKeysProps {
  words: string
  /** Chooses this text. */
  scene: () => TextScene | undefined
  onEdit: () => void
}

/** A text for keys and screen readers. Fingers go through it, to the drawing. */
function TextKeys({ words, scene, onEdit }: TextKeysProps) {
  const ref = useRef<HTMLButtonElement>(null)
  // Runs on mount, so a newly added text takes the focus and can be moved by keys at once.
  // preventScroll keeps the page where it is.
  useEffect(() => ref.current?.focus({ preventScroll: true }), [])

  // Arrows move the text, with Shift they turn or resize it, and Delete or Backspace removes it.
  // Other keys return before preventDefault, so Tab still moves on and Enter still presses the
  // button.
  function handleKey(event: KeyboardEvent<HTMLElement>) {
    const { key, shiftKey, currentTarget } = event
    const step = STEPS[key]
    if (step && shiftKey) {
      const [right, down] = step
      // Left and right turn by -1 or 1. Up and down have 0 here and resize; the sign is flipped,
      // so Shift with ArrowUp, whose step is -1, grows by 1.
      if (right) scene()?.turn(right)
      else scene()?.grow(-down)
    } else if (step) scene()?.move(...step)
    else if (key === 'Delete' || key === 'Backspace') {
      scene()?.remove()
      // The last of these buttons is about to go, and the focus with it.
      const { nextElementSibling: after, previousElementSibling: before } = currentTarget
      // Buttons are keyed by index, so React takes away the last one, whichever text was removed.
      // With A, B and C, removing B leaves the focus on the second button, which now stands for C.
      if (after) return
      // With a single text the element before is the scene's host, not a button, so the focus goes
      // to the surrounding dialog instead of being lost.
      if (before instanceof HTMLButtonElement) before.focus()
      else currentTarget.closest<HTMLElement>('[role="dialog"]')?.focus()
    } else return
    event.preventDefault()
  }

  return (
    <button
      ref={ref}
      type="button"
      className={styles.keys}
      aria-label={`${i18n.get('TextStyle_Title')}: ${words}`}
      aria-keyshortcuts="Delete Shift+ArrowUp Shift+ArrowRight"
      onKeyDown={handleKey}
      // It has just been reached.
      onKeyUp={({ key }) => key === 'Tab' && scene()}
      onClick={() => {
        // Choosing comes first, because the editor opened next writes to whichever text is chosen.
        scene()
        onEdit()
      }}
    />
  )
}
