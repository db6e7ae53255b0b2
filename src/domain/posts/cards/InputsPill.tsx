/*
 * Draws the first image and the first text that is not empty, or nothing at all if both are
 * missing. A caller leaves out one of the two by passing an empty list for it.
 */
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { toReadableAnswer } from '#/domain/forms/model/choiceAnswer'
import type { RunInputs } from '#/domain/runs/model/runInputs'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { classNames } from '#/ui-kit/classNames'
import styles from './InputsPill.module.css'

const INPUT_PX = 22

type InputsPillProps = Pick<RunInputs, 'images' | 'texts'> & { className?: string }

/** What a picture was made from, at a glance: its first photo and its first words. */
export function InputsPill({ images, texts, className }: InputsPillProps) {
  const [image] = images
  // Skips empty strings: ['', 'a cat'] gives 'a cat'.
  const text = texts.find(Boolean)
  if (!image && !text) return null
  return (
    <span className={classNames(styles.inputs, className)} aria-hidden>
      {image && <CoverMedia src={fittingImageUrl(image, INPUT_PX)} className={styles.input} />}
      {text && <bdi>{toReadableAnswer(text)}</bdi>}
    </span>
  )
}
