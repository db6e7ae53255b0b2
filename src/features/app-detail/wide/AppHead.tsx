/*
 * Draws the head of an app page: the name with its author and origin, and the actions for the app.
 * The card comes in as a prop and is handed on to the buttons, while what the user is and may do
 * comes from hooks and stores. Whether the API popup is offered is decided in `AppHead` itself;
 * sharing and liking are components of their own, which keeps their hooks with the button
 * concerned.
 */
import { useCreditsStore } from '#/account/useCreditsStore'
import { useUserStore } from '#/account/useUserStore'
import { isAudited } from '#/domain/apps/model/appAudience'
import type { AppCardData } from '#/domain/apps/model/appCards'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import { AuthorLink } from '#/domain/people/AuthorLink'
import { useSessionStore } from '#/domain/runs/session/useAppSession'
import { useAppShare } from '#/domain/share/useAppShare'
import { i18n } from '#/foundation/i18n/i18n'
import { runCountLabel } from '#/foundation/i18n/runCountLabel'
import { PopupId } from '#/foundation/popupIds'
import { DateTime } from '#/foundation/util/DateTime'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { formatCompactNumber } from '#/ui-kit/controls/formatCompactNumber'
import { LikeHeart } from '#/ui-kit/controls/LikeHeart'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { VipTag } from '#/ui-kit/feedback/Tag'
import { ClosePage } from '#/wide-kit/ClosePage'
import { NewTabLink } from '#/wide-kit/NewTabLink'
import { useFollowCreator } from '../page/useFollowCreator'
import styles from './AppHead.module.css'
import { allowsApi } from './allowsApi'
import { ForkButton } from './ForkButton'

/** An app's name, who made it, and what one can do with it beside running it. */
export function AppHead({ card }: { card: AppCardData }) {
  const isLocked = useIsAppLocked(card)
  const isOwn = useUserStore(state => state.getIsMyself(card.user?.userId))
  const isMember = useCreditsStore(state => state.userBenefits.isVipApp)
  // The callback is also the condition: without one, no follow button is drawn.
  const followCreator = useFollowCreator(card)
  const { forkFrom, publishDate, resource, useTotal, user, vipTag } = card
  // An app without a VIP tag is open to everybody, a tagged one to its author and to members. This
  // is one of three conditions for the button: the popup's screen has to be built and the resource
  // has to allow the API as well.
  const mayUseApi = !vipTag || isOwn || isMember

  function openApi() {
    // The default covers a missing `form` only, not one that is null. `param` is undefined for a
    // resource without a sample image, so the popup has to cope with that.
    const { id, form = '', apiCost, sampleImage } = resource
    openStack(PopupId.ApiAccess, { appId: id, param: sampleImage?.param, form, apiCost })
  }

  return (
    <header className={styles.head}>
      <div className={styles.facts}>
        <div className={styles.line}>
          <h1 dir="auto" className={styles.name} title={card.name}>
            {card.name}
          </h1>
          <VipTag vipTag={isLocked} size={20} />
          {user && (
            <div className={styles.author}>
              <AuthorLink user={user} tab="app" />
            </div>
          )}
          {followCreator && (
            <Button type="secondary" size="mini" onClick={followCreator}>
              {i18n.get('Discover_Follow_Tab')}
            </Button>
          )}
        </div>
        <p className={styles.more}>
          {forkFrom?.shortId && (
            <NewTabLink to={PopupId.AppDetailPage} params={{ pubId: forkFrom.shortId }}>
              {i18n.get('AppDetails_forkof')} <bdi>{forkFrom.name}</bdi>
            </NewTabLink>
          )}
          {publishDate && <span>{new DateTime(publishDate).show()}</span>}
          <span>{runCountLabel(formatCompactNumber(Number(useTotal ?? 0)))}</span>
        </p>
      </div>
      <div className={styles.actions}>
        {mayUseApi && isScreenBuilt(PopupId.ApiAccess) && allowsApi(resource) && (
          <Button type="function" size="small" onClick={openApi}>
            {i18n.get('API_API_Action')}
          </Button>
        )}
        <ShareButton card={card} />
        <LikeButton card={card} />
        <ForkButton card={card} />
        <ClosePage id={PopupId.AppDetailPage} className={styles.close} />
      </div>
    </header>
  )
}

function ShareButton({ card }: { card: AppCardData }) {
  // While sharing is not possible the button is disabled but stays interactive for the sake of its
  // tooltip. That is why the click handler is taken away too, and not left to `disabled` alone.
  const { isShareable, isSharing, share } = useAppShare(card, 'none')
  const text = i18n.get(
    isAudited(card) ? 'Business_ShareThisApp_Tooltip' : 'Business_ShareThisAppNotAudit_Tooltip',
  )
  // Empty for zero shares, and both uses below rely on that: `filter(Boolean)` drops it from the
  // accessible label, and the button shows the word in place of a number. With 5 shares the label
  // is the word, a space and the formatted 5, and the button shows the number alone.
  const count = card.shareTotal > 0 ? formatCompactNumber(card.shareTotal) : ''
  return (
    <Tooltip content={text} position="bottom">
      <Button
        type="function"
        size="small"
        icon="base-share"
        aria-label={[i18n.get('Business_Share_Action'), count].filter(Boolean).join(' ')}
        disabled={!isShareable}
        // It says why.
        interactiveDisabled
        loading={isSharing}
        onClick={isShareable ? share : undefined}
      >
        {count ? (
          <CompactNumber num={card.shareTotal} className={styles.count} />
        ) : (
          i18n.get('Business_Share_Action')
        )}
      </Button>
    </Tooltip>
  )
}

function LikeButton({ card }: { card: AppCardData }) {
  // Selects the action alone, so other changes in the session do not make this button render
  // through this hook. The heart, the pressed state and the number come from the card, so a like
  // becomes visible when the parent passes a card with the new values. At zero likes only the
  // heart is drawn.
  const likeApp = useSessionStore(state => state.likeApp)
  return (
    <Tooltip content={i18n.get('Business_SaveThisApp_Tooltip')} position="bottom">
      <Button type="function" size="small" aria-pressed={card.isFavored} onClick={likeApp}>
        <span className={styles.like}>
          <LikeHeart isLiked={card.isFavored} size={16} />
          {card.favoriteTotal > 0 && (
            <CompactNumber num={Number(card.favoriteTotal)} className={styles.count} />
          )}
        </span>
      </Button>
    </Tooltip>
  )
}
