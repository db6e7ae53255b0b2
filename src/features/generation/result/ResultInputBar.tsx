/*
 * Sums up a run's inputs in one button: up to two pictures, the first non-empty text and an arrow.
 * The open state belongs to the parent, which passes it in and gets the wanted state back from a
 * tap.
 */
import { tracker } from '#/analytics/tracker'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import type { RunInputs } from '#/domain/runs/model/runInputs'
import { i18n } from '#/foundation/i18n/i18n'
import { vibrate } from '#/foundation/platform/hostBridge'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import styles from './ResultInputBar.module.css'

const MAX_PICTURES = 2
const ARROW_PX = 18
const VIBRATION_MS = 10

interface ResultInputBarProps {
  inputs: RunInputs
  isPanelOpen: boolean
  onToggle: (isOpen: boolean) => void
}

/** What a result was made from, in a few words. A tap tells the rest. */
export function ResultInputBar({ inputs, isPanelOpen, onToggle }: ResultInputBarProps) {
  // One text stands for all of them: from ['', 'a cat', 'rain'] it takes 'a cat'. When the
  // readable text comes out empty, the span is left out and the label is the title alone.
  const text = toReadableAnswer(inputs.texts.find(Boolean) ?? '')
  const title = i18n.get('Result_Information')

  function toggle() {
    vibrate(VIBRATION_MS)
    // Here isPanelOpen is still the state before the tap, so opening is counted and closing is
    // not.
    if (!isPanelOpen) tracker.action.result_page_inputInfo_click({})
    onToggle(!isPanelOpen)
  }

  return (
    <button
      type="button"
      className={styles.bar}
      aria-expanded={isPanelOpen}
      aria-label={text ? `${title}: ${text}` : title}
      onClick={toggle}
    >
      {inputs.images.slice(0, MAX_PICTURES).map((url, place) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same picture may have gone in twice.
        <AutoplayMedia key={place} src={url} alt="" className={styles.picture} />
      ))}
      {text && <span className={styles.text}>{text}</span>}
      <SvgIcon icon="base-arrowDonw" size={ARROW_PX} className={styles.arrow} />
    </button>
  )
}
