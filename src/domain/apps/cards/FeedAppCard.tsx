import { type MouseEvent, useEffect, useRef } from 'react'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { isVideoLikeCategory } from '#/domain/apps/model/appCategory'
import { CardAuthor } from '#/domain/people/CardAuthor'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id, PublicationId } from '#/foundation/api/records/common'
import type { UserBrief } from '#/foundation/api/records/people'
import { i18n } from '#/foundation/i18n/i18n'
import { placeCountLetter, runCountLabel } from '#/foundation/i18n/runCountLabel'
import { vibrate } from '#/foundation/platform/hostBridge'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { WallCard } from '#/navigation/WallCard'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { useLongPress } from '#/ui-kit/hooks/useLongPress'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { AppLikeOptions } from '../changeAppLike'
import { useApp } from '../liveApps'
import { pressAppLike } from '../pressAppLike'
import { AppCardMedia } from './AppCardMedia'
import { CardLikeIcon } from './CardLikeIcon'
import { CornerMark } from './CornerMark'
import { CreateButton } from './CreateButton'
import { CARD_CORNER } from './cardCorner'
import styles from './FeedAppCard.module.css'
import { playInView } from './playInView'
import { previewProps } from './previewProps'
import { UseLimitVipBadgeSmall } from './UseLimitVipBadge'
import { useAppCardQuickCreate } from './useAppCardQuickCreate'

const APPROVED = 10
const PLAYED_SHARE = 0.8
const MARKED_ORIGIN = 'collection_like_recommend'
/** These words in `source` stand for corner marks of their own. */
const MARKS = ['Hot', 'Recent', 'For you']

const PRESS_TICK_MS = 15

export interface FeedAppCardProps extends AppLikeOptions {
  data: AppCardData
  /** Of the card, in CSS pixels. */
  width: number
  onCardClick?: (app: AppCardData) => void
  /** The Create button opens the app's form instead of running it at once. */
  onCreateBtnClick?: (app: AppCardData) => void
  getAppDetail?: (pubId: PublicationId) => Promise<Publication | undefined>
  /** The list, as events name it. */
  origin: string
  feedType?: string
  labelId?: Id
  /** The card came into view last and shows how its result was made. */
  isAutoPlay?: boolean
  /** The list plays the videos of its cards. */
  videoControlled?: boolean
  /** On a profile: its owner, in place of the app's author. */
  userInfo?: UserBrief
  /** The list is part of somebody else's profile, where no app is recommended. */
  isVisitor?: boolean
  /** The picture can be seen at once. */
  isFirst?: boolean
}

/** An app in a feed: what it makes, who made it, a heart, and a button that runs it. */
export function FeedAppCard(props: FeedAppCardProps) {
  const data = useApp(props.data)
  const { width, origin, isAutoPlay = false, videoControlled = false } = props
  const { isFirst, isVisitor } = props
  const { resource, samples, isFavored, favoriteTotal } = data
  const { appCategory, shortId, source = '', pubInfo } = resource
  const [sample] = samples
  const { loading, isLocked, openApp, create } = useAppCardQuickCreate({ ...props, data })
  const mediaRef = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const video = videoControlled ? undefined : mediaRef.current?.querySelector('video')
    return video ? playInView(video, PLAYED_SHARE) : undefined
  }, [videoControlled])

  const canRefuse = platform.isInApp && origin === 'feed_detail' && !props.labelId
  const press = useLongPress(canRefuse, ({ clientX, clientY }) => {
    vibrate(PRESS_TICK_MS)
    openStack(PopupId.NFBPopup, { left: clientX, top: clientY, data })
  })

  function like(event: MouseEvent) {
    event.stopPropagation()
    pressAppLike(data, props)
  }

  const hasCornerMark = MARKS.includes(source)
  return (
    <WallCard
      to={PopupId.AppDetailPage}
      params={{ pubId: shortId }}
      onOpen={openApp}
      press={press}
      width={resource.width}
      height={resource.height}
      picture={
        <>
          {sample && (
            <AppCardMedia
              ref={mediaRef}
              image={sample}
              data={data}
              width={width}
              isAutoPlay={isAutoPlay && !videoControlled}
              lazy={videoControlled}
              isFirst={isFirst}
              videoParams={previewProps(appCategory)}
              alt={data.name}
            />
          )}
          {hasCornerMark && origin === MARKED_ORIGIN && <CornerMark source={source} style={CARD_CORNER} />}
          {!hasCornerMark && isLocked && <UseLimitVipBadgeSmall style={CARD_CORNER} />}
          {isVideoLikeCategory(appCategory) && (
            <SvgIcon icon="base-videoMark" size={20} className={styles.video} />
          )}
        </>
      }
      words={
        <h2 className={styles.name}>
          <bdi>{data.name}</bdi>
          {pubInfo?.auditState === APPROVED && !isVisitor && (
            <SvgIcon
              icon="base-recommend"
              size={14}
              className={styles.recommended}
              aria-label={i18n.get('Profile_Recommend')}
            />
          )}
        </h2>
      }
    >
      <div className={styles.facts}>
        <CardAuthor user={props.userInfo ?? data.user} />
        <Runs count={formatCompactNumber(data.useTotal || 0, 1)} />
      </div>
      <div className={styles.actions}>
        <button type="button" className={styles.like} aria-pressed={isFavored} onClick={like}>
          <CardLikeIcon isActive={isFavored} size={18} />
          <CompactNumber num={favoriteTotal || 0} />
        </button>
        <CreateButton
          isLocked={isLocked}
          size="mini"
          loading={loading}
          className={styles.create}
          onClick={create}
        />
      </div>
    </WallCard>
  )
}

/** Words for it would leave no room for the author's name: the app's own page has them. */
const Runs = ({ count }: { count: string }) => (
  <span role="img" className={styles.runs} aria-label={runCountLabel(count)}>
    <SvgIcon icon="base-heat" size={12} />
    {placeCountLetter(count)}
  </span>
)
