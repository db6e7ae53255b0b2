/*
 * Draws one app as a card and routes its clicks. The app handed in passes through useApp, and the
 * result feeds the link, the tools and the facts below. Attention to the card, kept in isActive,
 * brings the glow and the sound button and sets SamplePair going, while hasSound is shared between
 * that button and the pair. The link and the create button end in the same open function; sharing
 * runs apart from it, through ShareButton.
 */
import { type ReactNode, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useTrackingParams } from '#/analytics/context/TrackingParamsProvider'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { useCanSeeProfiles } from '#/domain/people/canSeeProfiles'
import { i18n } from '#/foundation/i18n/i18n'
import { placeCountLetter, runCountLabel } from '#/foundation/i18n/runCountLabel'
import type { TrackClickClass } from '#/foundation/markers'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { useAttention } from '#/ui-kit/hooks/useAttention'
import { singleUnmuteCollector } from '#/ui-kit/media/singleUnmuteCollector'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { ColorBackdrop } from '../cover/ColorBackdrop'
import { useApp } from '../liveApps'
import { useIsAppLocked } from '../useIsAppLocked'
import styles from './AppCard.module.css'
import { cardSharer } from './cardSharer'
import { SamplePair } from './SamplePair'

export interface AppCardProps {
  data: AppCardData
  /** Of the card, in CSS pixels. */
  width: number
  /** Tell where a click on the card, and one on its button, began. */
  cardClass?: TrackClickClass
  createClass?: TrackClickClass
  /** Its button asks visitors to sign in. */
  needsLogin?: boolean
  /** It can be seen at once. */
  isFirst?: boolean
  /** Beside the sharing, such as a menu. An app of one's own has these in place of the button. */
  tools?: ReactNode
  /**
   * Runs before the detail page is put on the stack, for the link and the button alike. With
   * needsLogin the button leaves that call to requireLogin.
   */
  onOpen?: () => void
  /** Its share button was pressed. */
  onShare?: () => void
}

/** An app in a wall of a wide window: what goes in beside what comes out, who made it, and the way to it. */
export function AppCard({
  width,
  cardClass,
  createClass,
  needsLogin,
  isFirst,
  tools,
  onOpen,
  onShare,
  ...card
}: AppCardProps) {
  // The rest object keeps the app as it was passed in, so that data can name the result of useApp.
  // Everything below must read this one, or parts of the card could disagree.
  const data = useApp(card.data)
  const { resource, samples, user } = data
  const isLocked = useIsAppLocked(data)
  const { isActive, attention } = useAttention()
  const [hasSound, setHasSound] = useState(false)
  // Shared by the link and openStack, so both lead to the same app. An empty shortId falls back to
  // the app's id: '' and 'x7' give 'x7'.
  const params = {
    pubId: resource.shortId || data.id,
    preloadData: data,
    aiRecTraceInfo: resource.aiRecTraceInfo,
  }
  // SamplePair needs at least one sample, so an app with none draws nothing. This return has to
  // stay below the hooks, which must run in the same order on each render.
  const [sample] = samples
  if (!sample) return null

  function open() {
    onOpen?.()
    openStack(PopupId.AppDetailPage, params)
  }

  // Turning sound on leaves a callback with the collector, which can mute this card from outside
  // by setting hasSound to false. Turning it off clears the collector first. Both branches read
  // hasSound as it was at this render, so the last line flips that same value.
  function switchSound() {
    if (hasSound) singleUnmuteCollector.clearCollect()
    else singleUnmuteCollector.collectCallBack(() => setHasSound(false))
    setHasSound(!hasSound)
  }

  return (
    <article className={styles.card} {...attention}>
      {isActive && <ColorBackdrop src={sample.coverImage || sample.sampleImg} className={styles.glow} />}
      <ScreenLink
        to={PopupId.AppDetailPage}
        params={params}
        onOpen={open}
        className={classNames(styles.link, cardClass)}
      >
        <SamplePair
          samples={samples}
          width={width}
          isActive={isActive}
          hasSound={hasSound}
          isFirst={isFirst}
          className={styles.pair}
        />
        <h3 className={styles.name}>
          <bdi>{data.name}</bdi>
        </h3>
      </ScreenLink>
      <div className={styles.tools}>
        {isActive && isVideoFileName(sample.sampleImg) && (
          <Button
            type="shadow"
            size="small"
            icon={hasSound ? 'base-volumeOn' : 'base-volumeOff'}
            aria-label={i18n.get(hasSound ? 'Creator_VideoPlayer_Sound_Off' : 'Creator_VideoPlayer_Sound_On')}
            onClick={switchSound}
          />
        )}
        <ShareButton app={data} onShare={onShare} />
        {tools}
      </div>
      <div className={styles.facts}>
        <Author user={user} />
        <Runs count={formatCompactNumber(data.useTotal || 0)} />
        {!tools && (
          <Button
            type="secondary"
            size="mini"
            icon={isLocked ? 'base-lock' : undefined}
            className={classNames(styles.create, createClass)}
            onClick={() => (needsLogin ? requireLogin('create_click', open) : open())}
          >
            {i18n.get('Creator_Create_Action')}
          </Button>
        )}
      </div>
    </article>
  )
}

function ShareButton({ app, onShare }: { app: AppCardData } & Pick<AppCardProps, 'onShare'>) {
  const { generatePlace } = useTrackingParams()

  function share() {
    // Reports the press, not a finished share: it comes first, and the promise of the share isn't
    // awaited.
    onShare?.()
    void cardSharer.share(app, generatePlace)
  }

  return (
    <Button
      type="shadow"
      size="small"
      icon="base-share"
      aria-label={i18n.get('Business_ShareThisApp_Tooltip')}
      title={i18n.get('Business_ShareThisApp_Tooltip')}
      onClick={share}
    />
  )
}

function Author({ user }: Pick<AppCardData, 'user'>) {
  const canOpen = useCanSeeProfiles()
  const face = (
    <>
      <UserAvatar size={20} imageSrc={user.userImage} name={user.userName} userId={user.userId} />
      <bdi>{user.userName}</bdi>
    </>
  )
  // Without leave to see profiles the same face stands in a plain span, so nothing there can be
  // clicked.
  if (!canOpen) return <span className={styles.author}>{face}</span>
  return (
    <ScreenLink to={PopupId.PersonalPopup} params={{ user, tab: 'app' }} className={styles.author}>
      {face}
    </ScreenLink>
  )
}

/**
 * Takes the count already formatted. The label carries the full wording, since the visible text is
 * the short form.
 */
const Runs = ({ count }: { count: string }) => (
  <span role="img" className={styles.runs} aria-label={runCountLabel(count)}>
    {placeCountLetter(count)}
  </span>
)
