/*
 * Chooses which next steps a result still has. Enhancing and taking off the watermark go together:
 * both vanish for videos and once the enhancement is done, but stay while it runs or after it
 * failed. Posting is judged apart from that, and it sends the better copy, whereas enhancing
 * starts from the result itself.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { isPublished, usePicture } from '../livePictures'
import { betterOf } from '../model/readPairs'
import type { Result } from '../model/readResult'
import { EnhanceButton } from './EnhanceButton'
import { useEnhancement } from './enhancements'
import { canBePosted, postResult } from './postResult'
import { RemoveWatermarkButton } from './RemoveWatermarkButton'
import styles from './ResultBottomActions.module.css'

/** What can be done next with a result, in a row under it. */
export function ResultBottomActions({ result }: { result: Result }) {
  const isEnhanced = useEnhancement(result)?.state === 'done'
  const better = betterOf(result)
  // Either of the two may have been posted, so one published picture is enough to hide the button.
  // Both hooks are called outright, which keeps their order the same in each render.
  const isPosted = [usePicture(result), usePicture(better)].some(isPublished)
  const text = i18n.get('ResultPage_Post_Button')
  return (
    <div className={styles.row}>
      {!result.isVideo && !isEnhanced && (
        <>
          <EnhanceButton result={result} origin="generate_result" />
          <RemoveWatermarkButton />
        </>
      )}
      {!isPosted && canBePosted(result) && (
        <Tooltip content={i18n.get('Tasks_Publish_Tips')}>
          <Button
            type="secondary"
            size="small"
            icon="base-post"
            aria-label={text}
            iconOnly={false}
            onClick={() => postResult(better)}
          >
            <span className={styles.word}>{text}</span>
          </Button>
        </Tooltip>
      )}
    </div>
  )
}
