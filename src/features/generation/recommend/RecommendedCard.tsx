/*
 * Draws one recommended app as a picture or a film with its name, in one of two forms. Given
 * onOpen, the whole card is a button that also shows the author and the run count; without it, the
 * card holds a button of its own that runs the app and shows its price. The price arrives later
 * than the card, through the requests that loadRecommended shares.
 */
import { type ComponentProps, type MouseEvent, useEffect, useState } from 'react'
import { CreditCost } from '#/domain/plans/CreditCost'
import type { RecommendedAppCard } from '#/foundation/api/records/tasks'
import { i18n } from '#/foundation/i18n/i18n'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { Button } from '#/ui-kit/controls/Button'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { useStillsOnly } from '#/ui-kit/media/useLowSpecModeStore'
import styles from './RecommendedApps.module.css'
import { loadRecommended } from './recommendedDetails'

const PICTURE_PX = '700'

interface RecommendedCardProps {
  card: RecommendedAppCard
  /** Only the card in front runs its app. */
  isFront: boolean
  /** It plays now, if it is a film. */
  isShown: boolean
  isBusy: boolean
  /**
   * Spread onto the video element, so that whoever gives out the turns learns when the film has
   * begun and when it has ended. With stills only, no video is mounted and neither is called.
   */
  film: Pick<ComponentProps<'video'>, 'onPlaying' | 'onEnded'>
  /** Opens the app. */
  onOpen?: () => void
  /** Runs it at once. */
  onCreate?: (event: MouseEvent) => void
}

export function RecommendedCard({
  card,
  isFront,
  isShown,
  isBusy,
  film,
  onOpen,
  onCreate,
}: RecommendedCardProps) {
  const { name, user, useTotal, sampleImage, appId } = card
  const hasStillsOnly = useStillsOnly()
  const urlOf = (file?: string) => appImageUrl(appId, sampleImage.appVersionId, file)
  const isFilm = isVideoFileName(sampleImage.image)
  // A film is represented by its cover, a picture by itself. The film also takes it as its poster,
  // so the same picture stands there until a frame can be shown.
  const still = cdnImageUrl(urlOf(isFilm ? sampleImage.cover : sampleImage.image), { resize: PICTURE_PX })

  const content = (
    <>
      {still && <img src={still} alt="" draggable={false} />}
      {isFilm && isShown && !hasStillsOnly && (
        <video src={urlOf(sampleImage.image)} poster={still} autoPlay muted playsInline {...film} />
      )}
      <span className={styles.words}>
        <bdi className={styles.name}>{name}</bdi>
        {onOpen && (
          <span className={styles.author}>
            <UserAvatar size={14} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
            <bdi>{user.userName}</bdi>
            <span>{runCountLabel(formatCompactNumber(Number(useTotal)))}</span>
          </span>
        )}
      </span>
    </>
  )
  // HTML allows no button inside a button, so the form with its own create button has to be a div.
  if (onOpen) {
    return (
      <button type="button" className={styles.card} aria-busy={isBusy} onClick={onOpen}>
        {content}
      </button>
    )
  }
  return (
    <div className={styles.card}>
      {content}
      <Button
        block
        type="dark_primary"
        loading={isBusy}
        inert={!isFront}
        className={styles.create}
        onClick={onCreate}
      >
        {i18n.get('Creator_Create_Action')}
        <Cost card={card} />
      </Button>
    </div>
  )
}

/** Only the whole app tells its price. */
function Cost({ card: { shortId } }: Pick<RecommendedCardProps, 'card'>) {
  const [cost, setCost] = useState(0)
  useEffect(() => {
    // A failed load resolves to undefined, which sets the cost to 0.
    void loadRecommended(shortId).then(app => setCost(Number(app?.resource.cost ?? 0)))
  }, [shortId])
  // Nothing is shown at 0, so a free app and one whose price is still on its way look alike.
  return cost > 0 && <CreditCost credits={cost} />
}
