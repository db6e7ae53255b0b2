/*
 * Lists the works of the present version as covers and lets one of them be chosen. The choice
 * belongs to the parent: a press reports the work, or undefined if it was chosen already, and the
 * mark follows the chosen prop. The button that goes on stays disabled until there is a choice.
 * Each cover can also be enhanced in place, and shows its better version.
 */
import type { CSSProperties } from 'react'
import { EnhanceButton } from '#/domain/runs/actions/EnhanceButton'
import { useEnhancement } from '#/domain/runs/actions/enhancements'
import { betterOf } from '#/domain/runs/model/readPairs'
import type { Result } from '#/domain/runs/model/readResult'
import { EnhancingOverlay } from '#/domain/runs/wait/EnhancingOverlay'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BaseImage } from '#/ui-kit/media/BaseImage'
import styles from './CoverStep.module.css'

/**
 * Size asked of the image service for stills; videos play from their own address.
 */
const COVER_PX = 440

interface CoverStepProps {
  /** What tests have made with the present version. */
  works: Result[]
  /**
   * Compared by identity with the entries of works, so it has to be the same object. An equal copy
   * would leave every cover unmarked.
   */
  chosen?: Result
  /**
   * Called without a work when the chosen cover is pressed again.
   */
  onChoose: (work?: Result) => void
  onContinue: () => void
}

/** Which result stands for the app. A second press lets go of it. */
export function CoverStep({ works, chosen, onChoose, onContinue }: CoverStepProps) {
  // A lone cover gets its own layout, but it still has to be pressed before one can go on.
  const isSingle = works.length === 1
  return (
    <section className={styles.step}>
      <header className={styles.header}>
        <h2 className={styles.title}>{i18n.get('Build_BuildPage_SelectCover_Title')}</h2>
        <Button
          type="function"
          size="small"
          icon="base-close"
          aria-label={i18n.get('Common_Close_Action')}
          onClick={() => void popStack(PopupId.PublishApp)}
        />
      </header>
      <ul className={classNames(styles.covers, isSingle && styles.single)}>
        {works.map(work => (
          <Cover
            key={work.id}
            work={work}
            isChosen={work === chosen}
            onPress={() => onChoose(work === chosen ? undefined : work)}
          />
        ))}
      </ul>
      <Button size="large" block disabled={!chosen} onClick={onContinue}>
        {i18n.get('Build_BuildPage_GoToPublish_Action')}
      </Button>
    </section>
  )
}

function Cover({ work, isChosen, onPress }: { work: Result; isChosen: boolean; onPress: () => void }) {
  // Puts the overlay over the cover only while the state is running.
  const enhancement = useEnhancement(work)
  // A video is keyed by isChosen, so each change of the choice mounts a new element. That makes
  // autoPlay take effect on choosing, and brings back the still poster on letting go.
  const { url, stillUrl, isVideo } = betterOf(work)
  // Taken from the work's own size, not from its better version: 1024 by 1536 gives about 0.67.
  // The stylesheet receives it as --ratio.
  const ratio = work.width / work.height
  return (
    <li className={styles.cover} data-chosen={isChosen} style={{ '--ratio': ratio } as CSSProperties}>
      <button
        type="button"
        className={styles.picture}
        aria-pressed={isChosen}
        aria-label={i18n.get('Business_Result_Label')}
        onClick={onPress}
      >
        {isVideo ? (
          <video
            src={url}
            poster={stillUrl}
            muted
            loop
            playsInline
            autoPlay={isChosen}
            key={String(isChosen)}
          />
        ) : (
          <BaseImage src={cdnImageUrl(url, { resize: COVER_PX })} alt="" opacityAnimation />
        )}
        {enhancement?.state === 'running' && (
          <EnhancingOverlay startTime={enhancement.startTime} duration={enhancement.duration} />
        )}
        {isChosen && (
          <span className={styles.mark}>
            <SvgIcon icon="base-check" size={16} />
          </span>
        )}
      </button>
      <span className={styles.sharpen}>
        <EnhanceButton result={work} type="shadow" size="mini" />
      </span>
    </li>
  )
}
