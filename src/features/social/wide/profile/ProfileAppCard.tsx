/*
 * Draws one app in a profile and splits on its state. A published app becomes the usual app card
 * with marks for pinned and recommended, any other becomes a card that links to its editor. Owners
 * get the same menu on both kinds, visitors on neither. The published card also goes out as
 * `PersonAppCard`, which adds the profile's own tracking to whatever props it is given.
 */
import type { ComponentProps } from 'react'
import { AppCard, type AppCardProps } from '#/domain/apps/cards/AppCard'
import { SamplePair } from '#/domain/apps/cards/SamplePair'
import type { AppWall } from '#/domain/apps/lists/AppWall'
import { isNodeApp } from '#/domain/apps/model/appKind'
import { findItem } from '#/domain/forms/model/FormItem'
import { parseForm } from '#/domain/forms/model/parseForm'
import { PromptText } from '#/domain/forms/prompt/PromptText'
import { reportSharePress } from '#/domain/share/reportSharePress'
import { usePersonalStore } from '#/features/social/profile/store/usePersonalStore'
import { PUBLISHED } from '#/foundation/api/records/published'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { PopupId } from '#/foundation/popupIds'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { NewTabLink } from '#/wide-kit/NewTabLink'
import { OwnAppMenu } from './OwnAppMenu'
import { isPinned } from './ownAppActions'
import styles from './ProfileAppCard.module.css'

/**
 * Taken from the wall's own `renderCard` prop, so it follows any change in what the wall hands to
 * a card. `NonNullable` drops the `undefined` that `Parameters` would not accept.
 */
type ListedCard = Parameters<NonNullable<ComponentProps<typeof AppWall>['renderCard']>>[0]

/** One of the person's apps. Its owner can do more with it, and sees those that nobody else does. */
export function ProfileAppCard({ data, width, isFirst, onCardClick }: ListedCard) {
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  const tools = isVisitor ? undefined : <OwnAppMenu app={data} />
  // The mark is for the owner alone: a visitor doesn't get it even on an app whose audit state is
  // 10.
  const isRecommended = !isVisitor && data.auditState === 10
  // Leaves before the marks, so a pin or a recommendation shows only on published apps.
  // `onCardClick` isn't passed on, since this card is a link and opens no app.
  if (data.resource.state !== PUBLISHED) return <UnpublishedCard data={data} width={width} tools={tools} />
  return (
    <div className={styles.card}>
      <PersonAppCard
        data={data}
        width={width}
        isFirst={isFirst}
        tools={tools}
        onOpen={() => onCardClick?.(data)}
      />
      <div className={styles.marks}>
        {isPinned(data) && (
          // In many languages the word asks to pin it.
          <span role="img" aria-label={i18n.get('Profile_Pinned_Label')} className={styles.mark}>
            <SvgIcon icon="base-pin" size={14} />
          </span>
        )}
        {isRecommended && (
          <span className={styles.mark}>
            <SvgIcon icon="base-recommend" size={14} />
            {i18n.get('Profile_Recommend')}
          </span>
        )}
      </div>
    </div>
  )
}

/** An app in a profile: that is where events see it opened and shared. */
export const PersonAppCard = (card: AppCardProps) => (
  <AppCard
    {...card}
    cardClass={TrackClickClass.USER_PAGE_APP}
    createClass={TrackClickClass.USER_PAGE_APP}
    onShare={() => reportSharePress('profile_apps', { ...card.data.resource, name: card.data.name })}
  />
)

/** In place of a picture: what the app is about, since many have no name yet. */
function Blank({ form }: { form?: string }) {
  // A form without a description gives an empty object here instead of failing to unpack. The
  // prompt needs both `text` and `inputs`; if either is missing, the icon is shown.
  const { text, inputs } = findItem(parseForm(form), 'description') ?? {}
  return (
    <div className={styles.blank}>
      {text && inputs ? (
        <p className={styles.prompt}>
          <PromptText text={text} inputs={inputs} />
        </p>
      ) : (
        <SvgIcon icon="base-apps" size={40} />
      )}
    </div>
  )
}

type UnpublishedCardProps = Pick<ListedCard, 'data' | 'width'> & Pick<AppCardProps, 'tools'>

/** Leads to the editor, in a tab of its own. */
function UnpublishedCard({ data, width, tools }: UnpublishedCardProps) {
  const { samples, resource } = data
  // Made once, for whichever link below wraps it. The name sits in `bdi`, so that one written from
  // right to left doesn't disturb the text around it.
  const content = (
    <>
      {samples.length > 0 ? (
        <SamplePair samples={samples} width={width} isActive={false} />
      ) : (
        <Blank form={resource.form} />
      )}
      <h3 className={styles.name}>
        <bdi>{data.name || i18n.get('PersonalCenter_Use_Untitled')}</bdi>
      </h3>
    </>
  )
  // The editors know the app under different parameters: `appId` for a node app, `appBuildId` for
  // the rest. The tag and the tools stay outside the link, because a button inside it would be
  // invalid markup and a press on the menu could open the editor as well.
  return (
    <article className={styles.card}>
      {isNodeApp(resource) ? (
        <NewTabLink to={PopupId.WorkflowBuilder} params={{ appId: resource.id }} className={styles.link}>
          {content}
        </NewTabLink>
      ) : (
        <NewTabLink to={PopupId.FormBuilder} params={{ appBuildId: resource.id }} className={styles.link}>
          {content}
        </NewTabLink>
      )}
      <p className={styles.state}>{i18n.get('Business_Unpublish_Tag')}</p>
      <div className={styles.tools}>{tools}</div>
    </article>
  )
}
