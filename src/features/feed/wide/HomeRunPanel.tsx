/*
 * Shows one app of a fetched list at a time, with its backdrop, title bar, sample pictures and run
 * form, and moves to the next by itself. One index picks the app for the whole panel, and the step
 * buttons, the arrows and the end of the fill's CSS animation all change it. The backdrop, the
 * title bar and the form are keyed by the app's id and so are rebuilt at each turn, while Pairs
 * stays mounted and only changes which of its links is shown. A failed, a pending and an empty
 * reply each have a view of their own.
 */
import { type CSSProperties, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { SamplePair } from '#/domain/apps/cards/SamplePair'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import { FeedItem } from '#/domain/apps/lists/FeedItem'
import { useFeedExposure } from '#/domain/apps/lists/useFeedExposure'
import { useWallRoom } from '#/domain/apps/lists/useWallRoom'
import { type AppCardData, normalizeAppList } from '#/domain/apps/model/appCards'
import { desktopHomeApi } from '#/foundation/api/desktopHomeApi'
import { useReply } from '#/foundation/api/useReply'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { isScreenBuilt } from '#/navigation/screens'
import { useIsCovered } from '#/navigation/useIsCovered'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import { useAttention } from '#/ui-kit/hooks/useAttention'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './HomeRunPanel.module.css'
import { HomeRunPanelSkeleton } from './HomeRunPanelSkeleton'
import { RunPanelForm } from './RunPanelForm'

/**
 * Handed to the stylesheet as --rotation; no timer in the component counts it. The turn comes from
 * onAnimationEnd of the fill, which exists only inside the current step, so a change of index
 * mounts a new fill and its animation starts from the beginning.
 */
const ROTATION_MS = 7500

/** Apps that anybody can try at once, one after the other. Whoever is busy with one keeps it. */
export function HomeRunPanel() {
  const { data, isFailed, reload } = useReply('the apps to try', () => desktopHomeApi.getPlayList())
  // Runs on each render, also before the reply is there, so it is given undefined at first and its
  // result must still be something that can be indexed.
  const apps = normalizeAppList(data?.list)
  const [index, setIndex] = useState(0)
  // Only adds the rests class to the fill. Since the animation is the clock, holding the rotation
  // while covered is up to that class.
  const isCovered = useIsCovered()
  const { observer } = useFeedExposure({ origin: 'play', followsLatest: false })
  // Stands below all the hooks, because React needs them to run in the same order on each render.
  // It also comes before the check for data: a failure that left no data would otherwise look like
  // loading.
  if (isFailed) {
    return (
      <section className={styles.panel}>
        <LoadFailure onRetry={reload} />
      </section>
    )
  }
  // Undefined for an empty list, or for an index past the end of a shorter one. Both lead to
  // NoApps once data is there, so the code after that can count on an app and on a length above
  // zero.
  const app = apps[index]
  if (!data) return <HomeRunPanelSkeleton />
  if (!app) {
    return (
      <section className={styles.panel}>
        <NoApps />
      </section>
    )
  }

  // Adding the length keeps a step back from going below zero: with 5 apps, index 0 and step -1
  // give (0 - 1 + 5) % 5 = 4, and index 4 with step 1 gives 10 % 5 = 0.
  const turn = (step: number) => setIndex((index + step + apps.length) % apps.length)
  return (
    <section className={styles.panel} style={{ '--rotation': `${ROTATION_MS}ms` } as CSSProperties}>
      <ColorBackdrop
        key={app.id}
        src={app.samples[0].coverImage || app.samples[0].sampleImg}
        className={styles.ground}
      />
      <div className={styles.side}>
        <FeedItem key={app.id} app={app} position={index + 1} observer={observer}>
          <AppBar app={app} />
        </FeedItem>
        <Pairs apps={apps} index={index} />
        <div className={styles.steps}>
          {apps.map(({ id, name }, at) => (
            <button
              key={id}
              type="button"
              aria-label={name}
              aria-current={at === index || undefined}
              className={styles.step}
              onClick={() => setIndex(at)}
            >
              {at === index && (
                <span
                  className={classNames(styles.fill, isCovered && styles.rests)}
                  onAnimationEnd={() => turn(1)}
                />
              )}
            </button>
          ))}
          <Button
            type="function"
            size="small"
            icon="base-arrowLeft"
            className={styles.back}
            aria-label={i18n.get('Imagedetail_Previous_Tip')}
            onClick={() => turn(-1)}
          />
          <Button
            type="function"
            size="small"
            icon="base-arrowRight"
            className={styles.next}
            aria-label={i18n.get('Imagedetail_Toggle_Tip')}
            onClick={() => turn(1)}
          />
        </div>
      </div>
      <TrackingParamsProvider value={{ generatePlace: 'direct' }}>
        <RunPanelForm key={app.id} app={app} className={styles.form} />
      </TrackingParamsProvider>
    </section>
  )
}

/** Somebody has to begin. */
const NoApps = () => (
  <ErrorView
    type={ErrorViewType.Profile_Creator_Empty}
    propButtonText={isScreenBuilt(PopupId.BuildEntrance) ? i18n.get('Build_BuildPage_Title') : undefined}
    propAction={() => requireLogin('create_click', () => openStack(PopupId.BuildEntrance))}
  />
)

/**
 * Shared by the title and the pictures, so that both open the same page. The short id goes first
 * and the plain id fills in where it is empty; the card's data travels along as preloadData.
 */
const paramsOf = (app: AppCardData) => ({ pubId: app.resource.shortId || app.id, preloadData: app })

const AppBar = ({ app }: { app: AppCardData }) => (
  <header className={styles.bar}>
    <h2 className={styles.name}>
      <ScreenLink to={PopupId.AppDetailPage} params={paramsOf(app)} className={TrackClickClass.EASY_TRY}>
        {app.name}
      </ScreenLink>
    </h2>
    <ScreenLink to={PopupId.PersonalPopup} params={{ user: app.user, tab: 'app' }} className={styles.author}>
      <UserAvatar size={20} imageSrc={app.user.userImage} name={app.user.userName} userId={app.user.userId} />
      <bdi>{app.user.userName}</bdi>
    </ScreenLink>
  </header>
)

/** All are there from the start, so that none has to load when its turn comes. */
function Pairs({ apps, index }: { apps: AppCardData[]; index: number }) {
  // The ref measures the wrapper, and the two numbers together make the width of each pair: 2
  // columns of 300 give 600.
  const { ref, cardWidth, columns } = useWallRoom<HTMLDivElement>()
  // One state for the whole wrapper, narrowed by at === index so that only the shown pair is
  // active. The others stay mounted, which is why they also need aria-hidden and a tabIndex of -1:
  // without these, the keyboard and screen readers would reach links that are not the current one.
  const { isActive, attention } = useAttention()
  return (
    <div ref={ref} className={styles.pairs} {...attention}>
      {apps.map((app, at) => (
        <ScreenLink
          key={app.id}
          to={PopupId.AppDetailPage}
          params={paramsOf(app)}
          aria-hidden={at !== index}
          tabIndex={at === index ? undefined : -1}
          className={classNames(
            styles.pairLink,
            at === index && styles.shown,
            TrackClickClass.EASY_TRY,
            TrackClickClass.PLAY_BUTTON,
          )}
        >
          <span className={styles.unseen}>{app.name}</span>
          <SamplePair
            samples={app.samples}
            width={cardWidth * columns}
            isActive={isActive && at === index}
            isLarge
            className={styles.pair}
          />
        </ScreenLink>
      ))}
    </div>
  )
}
