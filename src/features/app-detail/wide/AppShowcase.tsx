import { useState } from 'react'
import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { useWallRoom } from '#/domain/apps/lists/useWallRoom'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { useAttention } from '#/ui-kit/hooks/useAttention'
import styles from './AppShowcase.module.css'

interface AppShowcaseProps {
  card: AppCardData
  onCreateSimilar: (param: string) => void
}

/** An app's samples, one after the other while somebody looks. Each can be tried oneself. */
export function AppShowcase({ card, onCreateSimilar }: AppShowcaseProps) {
  const { ref, cardWidth, columns } = useWallRoom<HTMLDivElement>()
  const { isActive, attention } = useAttention()
  const [step, setStep] = useState(0)
  const shown = card.samples[step]
  if (!shown) return null
  return (
    <div ref={ref} className={styles.showcase} {...attention}>
      <ColorBackdrop src={shown.coverImage || shown.sampleImg} className={styles.glow} />
      <SamplePair
        samples={card.samples}
        width={cardWidth * columns}
        isActive={isActive}
        onStep={setStep}
        isFirst
        isLarge
      />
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
