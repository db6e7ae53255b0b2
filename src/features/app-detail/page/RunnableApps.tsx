/*
 * Fetches popular apps, drops those the current account couldn't start and ranks the rest by the
 * labels they share with the app on the page. The component's effect repeats this search when the
 * app changes and keeps the result in state, from which the tiles are drawn. Account limits are
 * read from the credits store once per search, so a later change in credits doesn't alter tiles
 * already shown.
 */
import { type MouseEvent, useEffect, useState } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import styles from './RunnableApps.module.css'

const MAX_APPS = 8
const TILE_PX = 96
const POPULAR = 101

/** For who can't run the app on the page: others like it that work right away. */
export function RunnableApps({ app }: { app: Publication }) {
  // Undefined until the first search ends, with the title over an empty list; an empty array means
  // nothing was found and removes the whole section.
  const [apps, setApps] = useState<Publication[]>()

  useEffect(() => {
    // Cleared on cleanup, so that a slow answer for the previous app can't replace the tiles of
    // the current one.
    let isCurrent = true
    findRunnableApps(app)
      .catch(error => {
        logger.error(LogCategory.APP_DETAIL, 'There are no other apps to offer', error)
        return []
      })
      .then(found => isCurrent && setApps(found))
    return () => {
      isCurrent = false
    }
  }, [app])

  function open(other: Publication, { currentTarget }: MouseEvent) {
    const rect = currentTarget.getBoundingClientRect()
    openStack(PopupId.AppDetailPage, {
      pubId: other.resource.shortId,
      preloadData: other,
      wrapperAnim: { rect },
    })
  }

  if (apps?.length === 0) return null
  return (
    <section className={styles.apps}>
      <h2 className={styles.title}>{i18n.get('AppDetail_Runnable_Title')}</h2>
      <ul className={styles.tiles}>
        {apps?.map(other => (
          <li key={other.id}>
            <button type="button" className={styles.tile} onClick={event => open(other, event)}>
              <CoverMedia
                src={coverUrl(other.resource.coverImage?.image, TILE_PX)}
                poster={coverUrl(other.resource.coverImage?.cover, TILE_PX)}
                color={`#${other.resource.sampleImage?.themeColor}`}
                className={styles.picture}
              />
              <bdi className={styles.name}>{other.name}</bdi>
            </button>
          </li>
        ))}
      </ul>
    </section>
  )
}

async function findRunnableApps(app: Publication): Promise<Publication[]> {
  const { data } = await publicationApi.getAppsApi({ sortType: POPULAR, pageSize: 30 })
  const { userBenefits, getHasUnlimitedCredits, getUserPower, checkExceedUseLimitation } =
    useCreditsStore.getState()
  // Unlimited credits become an infinite budget, so the cost test below needs no special case.
  const budget = getHasUnlimitedCredits() ? Number.POSITIVE_INFINITY : getUserPower()
  const labels = new Set(app.resource.labels?.map(({ id }) => id))
  // With labels 1 and 2 on the page's app, an app labelled 2 and 3 scores 1. Equal scores keep the
  // server's order, because the sort is stable.
  const likeness = ({ resource }: Publication) => resource.labels.filter(({ id }) => labels.has(id)).length
  return (data?.list ?? [])
    .filter(
      ({ id, vipTag, resource, generateTotal, downloadTotal }) =>
        id !== app.id &&
        resource.cost <= budget &&
        (!vipTag || userBenefits.isVipApp) &&
        !checkExceedUseLimitation(generateTotal, downloadTotal).isLocked,
    )
    .sort((one, other) => likeness(other) - likeness(one))
    .slice(0, MAX_APPS)
}
