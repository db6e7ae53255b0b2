/*
 * Draws a template as a card with its cover and name, and starts a remix from it. The cover and
 * the button below it lead to the same `press` from `useStartRemix`, whose `isStarting` holds back
 * both while a start is under way. Tall cards add a badge with the kind of template, translated
 * where the server's name for it is known. A skeleton with the same outer styles fills the place
 * until data is there.
 */
import type { CSSProperties } from 'react'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { coverUrl } from '#/domain/apps/cards/coverUrl'
import { useStartRemix } from '#/domain/apps/remix/useStartRemix'
import type { Application, UserSceneItem } from '#/foundation/api/records/apps'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { useScreenWidth } from '#/foundation/util/layoutContexts'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import styles from './RemixTemplateCard.module.css'

/** By the server's name for a kind of templates. Others come in the user's language. */
const KINDS: Partial<Record<string, TextKey>> = {
  Beauty: 'Remix_Template_Beauty',
  'Couple photo': 'Remix_Template_Couple',
  'Anime & Cartoon': 'Remix_Template_Anime',
  Cyberpunk: 'Remix_Template_Cyberpunk',
  'Creative Videos': 'Remix_Template_Video',
}

interface RemixTemplateCardProps {
  data: UserSceneItem
  /** Tall cards also tell the kind of template. */
  isTall?: boolean
  /** Where it stands, as events name it. */
  origin?: string
}

/** An app to make another one from. */
export function RemixTemplateCard({ data, isTall, origin = 'announcement' }: RemixTemplateCardProps) {
  const { resource: app } = data
  const width = useScreenWidth()
  // The start gets a cover for the full screen width, the card itself one for half of it. On a
  // screen 400 wide that asks for 400 here and 200 below.
  const { isStarting, press } = useStartRemix(app, {
    origin,
    coverUrl: coverUrl(data.coverUrl, width),
  })
  // Only the first label is shown. With an empty list `label` is undefined, and the badge is left
  // out.
  const [label] = app.resource.labels
  return (
    <article className={classNames(styles.card, isTall && styles.tall)}>
      <button type="button" className={styles.open} disabled={isStarting} onClick={press}>
        <span className={styles.picture}>
          <CoverMedia src={coverUrl(data.coverUrl, width / 2)} videoProps={{ loop: true }} />
          {isTall && label && <Kind {...label} />}
        </span>
        <bdi className={styles.name}>{app.name}</bdi>
      </button>
      <Button type="secondary" size="mini" icon="base-remix" block loading={isStarting} onClick={press}>
        {i18n.get('Remix_Entry')}
      </Button>
    </article>
  )
}

/**
 * `Object.hasOwn` keeps a server name such as `constructor` from finding something inherited by
 * `KINDS`. `Couple photo` becomes a translated text, while an unlisted `Travel` is shown as it
 * came. The cast is needed because `CSSProperties` does not know custom properties like `--kind`.
 */
function Kind({ name, color }: Application['labels'][number]) {
  const text = Object.hasOwn(KINDS, name) ? KINDS[name] : undefined
  return (
    <span className={styles.kind} style={{ '--kind': color } as CSSProperties}>
      {text ? i18n.get(text) : name}
    </span>
  )
}

/**
 * Takes the same `isTall` as the card, so that the placeholder matches it. The line for the name
 * is drawn only on cards that are not tall.
 */
export const RemixTemplateCardSkeleton = ({ isTall }: { isTall?: boolean }) => (
  <div className={classNames(styles.card, isTall && styles.tall)}>
    <Skeleton shape="picture" className={styles.picture} />
    {!isTall && <Skeleton width="70%" height={10} isStill className={styles.line} />}
    <Skeleton shape="button" width="100%" height={28} isStill />
  </div>
)
