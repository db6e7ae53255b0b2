/*
 * Lists ranked apps in the frame of HotList, with waiting rows while they load and a retry row if
 * that failed. A tap on a row notes where the visit came from, reports the click and then opens
 * the detail page by way of the login check. The list as a whole is reported when it changes and
 * when a detail page closes. Ranks follow the order in which the apps arrive; nothing is sorted
 * here.
 */
import { type MouseEvent, useEffect, useEffectEvent } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { trackAppClick } from '#/analytics/actionReports'
import { reportAppExposure } from '#/analytics/exposure/exposureReports'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import type { RankedApp } from '#/foundation/api/records/apps'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { keepText } from '#/foundation/storage/plainStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack } from '#/navigation/popupStack'
import { ScreenLink } from '#/navigation/ScreenLink'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import { Flame } from './HeadingMarks'
import { HotList } from './HotList'
import styles from './HotList.module.css'
import { HotRankBadge } from './HotRankBadge'

const ORIGIN = 'search_result'
const METHOD = 'hot_today'
const PICTURE_PX = 54

/**
 * The link and openApp both take the id from here, so they lead to the same app page. An empty
 * short id falls back to the id of the entry.
 */
const shortIdOf = ({ id, resource }: RankedApp) => resource.shortId || id

/**
 * Rank counts from 1. The row is measured before the login step, so the opening animation gets the
 * place where the row stood when it was tapped, even if the callback runs later.
 */
function openApp(app: RankedApp, rank: number, { currentTarget }: MouseEvent): void {
  const rect = currentTarget.getBoundingClientRect()
  encryptedLocalStorage.setItem(STORAGE_KEYS.ORIGIN, ORIGIN)
  keepText(localStorage, STORAGE_KEYS.SEARCH_METHOD, METHOD)
  trackAppClick({ app_id: app.resource.id, exposure_ratio: '1', sort: rank })
  requireLogin('create_click', () =>
    openStack(PopupId.AppDetailPage, {
      pubId: shortIdOf(app),
      preloadData: app,
      origin: ORIGIN,
      wrapperAnim: { rect },
    }),
  )
}

/** The list is seen as a whole, and once more after each app that was opened from it. */
function useExposure(apps: readonly RankedApp[]): void {
  // An effect event sees the values of the latest render, so the listener below can subscribe once
  // and still report the present list. An empty list, as before the data is there, reports
  // nothing.
  const report = useEffectEvent(() => {
    if (apps.length === 0) return
    keepText(localStorage, STORAGE_KEYS.SEARCH_METHOD, METHOD)
    const items = apps.map(({ resource }, index) => ({
      idx: String(index + 1),
      appid: resource.id,
      topicId: '',
      rec: '',
      ability_name: '',
      user_scene: '',
    }))
    reportAppExposure(
      apps.map(({ id }) => id),
      items,
      { location: ORIGIN },
    )
  })
  // Arrays are compared by identity: a new array with the same apps is reported again.
  useEffect(() => report(), [apps])
  // Any app detail page that closes counts, wherever it was opened from. What on() returns is
  // handed to React as the cleanup.
  useEffect(
    () => contentEvents.on('popupClosed', ({ type }) => type === PopupId.AppDetailPage && report()),
    [],
  )
}

interface HotAppsTodayProps {
  loading?: boolean
  hotSearchAppList?: readonly RankedApp[]
  isFailed?: boolean
  onRetry: () => void
}

/**
 * One shared array. A default of [] written in place would be new on each render and would set off
 * the effect in useExposure every time.
 */
const NONE: readonly RankedApp[] = []

/** The apps that were run most today, in their order. */
export function HotAppsToday(props: HotAppsTodayProps) {
  // Loading is assumed until told otherwise, so a caller without data gets waiting rows and not
  // the message for an empty list.
  const { loading = true, hotSearchAppList = NONE, isFailed = false, onRetry } = props
  useExposure(hotSearchAppList)

  return (
    <HotList
      title={
        <>
          <Flame />
          {i18n.get('Search_Hottoday_Text')}
        </>
      }
      isLoading={loading}
      renderWaiting={renderWaiting}
    >
      {isFailed ? (
        <ListEnd hasMore isLoading={false} isFailed onRetry={onRetry} />
      ) : (
        hotSearchAppList.length > 0 && (
          <ol>
            {hotSearchAppList.map((app, index) => (
              <li key={app.id}>
                <ScreenLink
                  to={PopupId.AppDetailPage}
                  params={{ pubId: shortIdOf(app) }}
                  className={styles.row}
                  onOpen={event => openApp(app, index + 1, event)}
                >
                  <HotRankBadge index={index} />
                  <HotApp app={app} />
                </ScreenLink>
              </li>
            ))}
          </ol>
        )
      )}
    </HotList>
  )
}

/**
 * An app may lack a sample image, hence the optional steps. The theme colour comes without its
 * hash: 'ffd600' becomes '#ffd600'. The names are set in bdi so that one written from right to
 * left does not disturb the text around it.
 */
function HotApp({ app }: { app: RankedApp }) {
  const { sampleImage } = app.resource
  return (
    <>
      <CoverMedia
        src={fittingImageUrl(
          appImageUrl(sampleImage?.appId, sampleImage?.appVersionId, sampleImage?.image),
          PICTURE_PX,
        )}
        color={sampleImage?.themeColor && `#${sampleImage.themeColor}`}
        className={styles.picture}
      />
      <span className={styles.words}>
        <bdi className={styles.name}>{app.pubName}</bdi>
        <span className={styles.author}>
          <UserAvatar size={16} imageSrc={app.userImage} name={app.userName} userId={app.userId} />
          <bdi>{app.userName}</bdi>
        </span>
      </span>
    </>
  )
}

/**
 * Shares the row class, the badge and the picture size with a real row, so little moves when the
 * apps arrive.
 */
const renderWaiting = (index: number) => (
  <div key={index} className={styles.row}>
    <HotRankBadge index={index} />
    <Skeleton shape="picture" width={PICTURE_PX} height={PICTURE_PX} />
    <span className={styles.words}>
      <Skeleton width="52%" />
      <Skeleton width="34%" height={8} />
    </span>
  </div>
)
