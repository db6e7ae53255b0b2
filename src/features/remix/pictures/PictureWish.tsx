/*
 * Takes a description in words and starts a picture from it. The words and the state of the making
 * live in the `useWorks` store, which the list of works reads too, while only the focus is kept
 * here. A press ends the writing, is reported, starts the run without waiting for it, and then
 * tells the parent.
 */
import { useRef, useState } from 'react'
import { tracker } from '#/analytics/tracker'
import type { FormDraft } from '#/domain/build/form/formDraft'
import { CreditCost } from '#/domain/plans/CreditCost'
import type { SizeId } from '#/foundation/api/records/forms'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { TextArea } from '#/ui-kit/controls/TextArea'
import styles from './PictureWish.module.css'
import { PICTURE_COST, reportPicturePress } from './startPicture'
import { makeWish, useWorks } from './useWorks'

const MAX_LENGTH = 1000

interface PictureWishProps {
  /** The open app that it is for. */
  draft: FormDraft
  /**
   * The size for the new picture; the parent reads it from the draft.
   */
  sizeId: SizeId
  onMake: () => void
}

/** Where a picture that doesn't exist yet is described and made. */
export function PictureWish({ draft, sizeId, onMake }: PictureWishProps) {
  // Kept in the store, so taking this component off the screen doesn't by itself lose the words.
  const wish = useWorks(state => state.wish)
  const isMaking = useWorks(state => state.making !== undefined)
  const [isWriting, setIsWriting] = useState(false)
  const fieldRef = useRef<HTMLTextAreaElement>(null)

  // Runs at each focus, so coming back to the field is reported again.
  function beginWriting() {
    setIsWriting(true)
    const { id, shortId } = draft.getState().app
    tracker.action.remix_t2i_textbox_click({ app_id: id, short_id: shortId })
  }

  function make() {
    // Holds whatever the button does with a press while it is disabled: a second run must not
    // start beside the first.
    if (isMaking) return
    // The keyboard would lie over the picture to come.
    fieldRef.current?.blur()
    reportPicturePress(draft)
    // Gets no words as an argument: the wish must be in the store by now, where `onChange` puts
    // it.
    void makeWish(draft.getState().app.id, sizeId)
    onMake()
  }

  // The placeholder changes with the focus, but the field's `aria-label` keeps the first text, so
  // its name stays the same.
  const invitation = i18n.get(isWriting ? 'Remix_Upload_T2I_Tip2' : 'Remix_Upload_T2I_Tip1')
  // The button appears on focus and stays while there is text. Spaces alone keep it visible but
  // disabled.
  return (
    <div className={styles.wish}>
      <TextArea
        ref={fieldRef}
        rows={1}
        value={wish}
        maxLength={MAX_LENGTH}
        placeholder={invitation}
        aria-label={i18n.get('Remix_Upload_T2I_Tip1')}
        className={styles.words}
        onFocus={beginWriting}
        onBlur={() => setIsWriting(false)}
        onChange={({ target }) => useWorks.setState({ wish: target.value })}
      />
      {(isWriting || wish) && (
        <Button
          disabled={!wish.trim() || isMaking}
          // Keeps the focus meanwhile.
          interactiveDisabled={isMaking}
          className={styles.make}
          // A tap must reach the button, not just end the writing.
          onPointerDown={event => event.preventDefault()}
          onClick={make}
        >
          {i18n.get('Remix_Generate')}
          <CreditCost credits={PICTURE_COST} />
        </Button>
      )}
    </div>
  )
}
