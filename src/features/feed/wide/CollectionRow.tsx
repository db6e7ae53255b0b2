/*
 * Shows the apps that came with a collection as a row of cards. The panel above measures how many
 * columns fit and how wide a card is, and this row derives from them whether it needs buttons and
 * how far a press moves it. useScrollEnds watches the list element and tells which buttons have
 * somewhere to go. Showings and clicks are reported through the exposure that the panel shares
 * among its rows.
 */
import { type CSSProperties, useRef } from 'react'
import { AppCard } from '#/domain/apps/cards/AppCard'
import { FeedItem } from '#/domain/apps/lists/FeedItem'
import type { useFeedExposure } from '#/domain/apps/lists/useFeedExposure'
import { WALL_GAP_PX } from '#/domain/apps/lists/useWallRoom'
import { normalizeAppList } from '#/domain/apps/model/appCards'
import type { AppCollection } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { useScrollEnds } from '#/ui-kit/hooks/useScrollEnds'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './CollectionRow.module.css'

interface CollectionRowProps {
  collection: AppCollection
  /** So many pairs fit beside each other. */
  columns: number
  cardWidth: number
  /**
   * Positions given to it count from 1 within the row, and the same number goes with the showing
   * and the click, so the two can be matched.
   */
  exposure: Pick<ReturnType<typeof useFeedExposure>, 'observer' | 'reportClick'>
}

/** A collection's first apps. Only its buttons and the Tab key move the row: wheel and touchpad scroll the page. */
export function CollectionRow({ collection, columns, cardWidth, exposure }: CollectionRowProps) {
  const { id, name, pubTotal, pubRespList } = collection
  const apps = normalizeAppList(pubRespList)
  const rowRef = useRef<HTMLUListElement>(null)
  const { hasBefore, hasAfter, turn, fade } = useScrollEnds(rowRef, cardWidth)
  // Counts the apps at hand, not pubTotal. With 4 columns, 5 apps bring the buttons, the link and
  // the closing card, while 4 apps fit and bring none of them.
  const isLong = apps.length > columns
  // Shared by both links to the whole collection. Handing the collection over lets CollectionPage
  // show its name and first apps before its own requests are answered.
  const whole = { to: PopupId.CollectionPage, params: { collectionId: id, preloadData: collection } } as const
  // One press moves by a full view, each card counted with its gap. If the gap were 16, 4 columns
  // of 200px cards would give 4 × 216 = 864px.
  const page = columns * (cardWidth + WALL_GAP_PX)

  return (
    <section className={styles.collection}>
      <header className={styles.head}>
        <h2 className={styles.name}>
          <bdi>{name}</bdi> <small>({pubTotal ?? 0})</small>
        </h2>
        {isLong && (
          <>
            <ScreenLink {...whole} className={styles.link}>
              {i18n.get('Collections_SeeAll_Action')}
            </ScreenLink>
            <Button
              type="secondary"
              size="small"
              icon="base-arrowLeft"
              aria-label={i18n.get('Imagedetail_Previous_Tip')}
              disabled={!hasBefore}
              onClick={() => turn(-1, page)}
            />
            <Button
              type="secondary"
              size="small"
              icon="base-arrowRight"
              aria-label={i18n.get('Imagedetail_Toggle_Tip')}
              disabled={!hasAfter}
              onClick={() => turn(1, page)}
            />
          </>
        )}
      </header>
      <ul
        ref={rowRef}
        className={classNames(styles.row, fade)}
        style={{ '--card': `${cardWidth}px` } as CSSProperties}
      >
        {apps.map((app, index) => (
          <li key={app.id}>
            <FeedItem app={app} position={index + 1} observer={exposure.observer}>
              <AppCard
                data={app}
                width={cardWidth}
                cardClass={TrackClickClass.COLLECTION_CARD}
                createClass={TrackClickClass.COLLECTION_RUN}
                needsLogin
                onOpen={() => exposure.reportClick(app, index + 1)}
              />
            </FeedItem>
          </li>
        ))}
        {isLong && (
          <li className={styles.last}>
            <ScreenLink {...whole} className={styles.all}>
              {i18n.get('Collections_SeeAllApp_Action', { number: pubTotal ?? 0 })}
              <SvgIcon icon="base-arrowRight" size={20} />
            </ScreenLink>
          </li>
        )}
      </ul>
    </section>
  )
}
