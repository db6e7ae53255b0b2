/*
 * Plays an app's samples and offers the one on show to be tried. `SamplePair` reports back:
 * `onStep` sets the sample that gives the backdrop and the parameters for the create button, and
 * `onEnd` turns playing off, so the other button then offers to start again.
 */
import { useState } from 'react'
import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { useWallRoom } from '#/domain/apps/lists/useWallRoom'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { i18n } from '#/foundation/i18n/i18n'
import { useIsCovered } from '#/navigation/useIsCovered'
import { Button } from '#/ui-kit/controls/Button'
import { useStillsOnly } from '#/ui-kit/media/useLowSpecModeStore'
import styles from './AppShowcase.module.css'

interface AppShowcaseProps {
  card: AppCardData
  onCreateSimilar: (param: string) => void
}

/** An app's samples, one after the other, once by themselves and then on demand. Each can be tried oneself. */
export function AppShowcase({ card, onCreateSimilar }: AppShowcaseProps) {
  const { samples, hasVideo } = card
  const { ref, cardWidth, columns } = useWallRoom<HTMLDivElement>()
  const [isPlaying, setIsPlaying] = useState(true)
  const [step, setStep] = useState(0)
  // Kept apart from `isPlaying`: being covered stops the samples without changing the user's
  // choice, so they go on afterwards unless they had been paused.
  const isCovered = useIsCovered()
  const isStill = useStillsOnly()
  const shown = samples[step]
  // Stands after the hooks, because React needs the same ones on each render. It covers an app
  // without samples, and also a `step` beyond the end of a list that has become shorter.
  if (!shown) return null
  const text = i18n.get(isPlaying ? 'Common_Pause_Action' : 'Common_Play_Action')
  return (
    <div ref={ref} className={styles.showcase}>
      <ColorBackdrop src={shown.coverImage || shown.sampleImg} className={styles.glow} />
      <SamplePair
        samples={samples}
        width={cardWidth * columns}
        isActive={isPlaying && !isCovered}
        onStep={setStep}
        onEnd={() => setIsPlaying(false)}
        isFirst
        isLarge
      />
      {!isStill && (samples.length > 1 || hasVideo) && (
        <Button
          type="shadow"
          size="small"
          icon={isPlaying ? 'base-pause' : 'base-play'}
          aria-label={text}
          title={text}
          className={styles.play}
          onClick={() => setIsPlaying(!isPlaying)}
        />
      )}
      {shown.param && (
        <Button
          type="dark_primary"
          size="small"
          icon="base-createSame"
          className={styles.similar}
          onClick={() => onCreateSimilar(shown.param)}
        >
          {i18n.get('Business_CreateTheSame_Action')}
        </Button>
      )}
    </div>
  )
}
