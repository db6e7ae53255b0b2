/*
 * Lists the apps of the emoji scene as cards with two ways on: the picture opens the app's page,
 * the button opens its form. The card whose button was pressed last is remembered here and
 * combined with the popup stack, so its highlight lasts as long as the form is visible. Both ways
 * capture the click's label first and then go through requireLogin.
 */
import { type MouseEvent, useEffect, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { captureLabelFromClick } from '#/analytics/context/trackRecorder'
import { tracker } from '#/analytics/tracker'
import { useApp } from '#/domain/apps/liveApps'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack, usePopupStackStore } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { SceneCover } from '../scenes/SceneCover'
import { ScenePage, type ScenePageParams } from '../scenes/ScenePage'
import { EMOJI } from '../scenes/sceneKinds'
import styles from './EmojiStudio.module.css'

/** Apps that make emoji and stickers. */
export function EmojiStudio({ source = '', labelId }: ScenePageParams) {
  // It is not cleared when the form closes; isFormOpen decides whether it counts.
  const [chosenId, setChosenId] = useState<Id>()
  // The selector yields a plain boolean, so stack changes that leave the answer alone give no
  // reason to render the list again.
  const isFormOpen = usePopupStackStore(({ stack }) =>
    stack.some(({ id, visible }) => id === PopupId.AppDetail && visible),
  )
  useEffect(() => {
    tracker.exposure.emoji_list_page_show({ source })
  }, [source])

  return (
    <ScenePage
      labelId={labelId}
      kind={EMOJI}
      renderCard={item => (
        <EmojiCard
          item={item}
          isChosen={isFormOpen && item.id === chosenId}
          onCreate={() => setChosenId(item.id)}
        />
      )}
    />
  )
}

interface EmojiCardProps {
  item: UserSceneItem
  /** Its form is open. */
  isChosen: boolean
  onCreate: () => void
}

function EmojiCard({ item, isChosen, onCreate }: EmojiCardProps) {
  // Names, counts and what the popups receive come from this app and not from item.resource; only
  // the cover still takes the item.
  const app = useApp(item.resource)
  const { shortId, aiRecTraceInfo } = app.resource

  function openApp(event: MouseEvent) {
    captureLabelFromClick(event)
    // Measured before requireLogin, because React resets currentTarget once the handler has
    // returned and the callback may run later, after a login.
    const rect = event.currentTarget.getBoundingClientRect()
    requireLogin('create_click', () =>
      openStack(PopupId.AppDetailPage, {
        pubId: shortId || app.id,
        preloadData: app,
        wrapperAnim: { rect },
        origin: EMOJI.origin,
        aiRecTraceInfo,
      }),
    )
  }

  function create(event: MouseEvent) {
    captureLabelFromClick(event)
    // Called before the login is settled. That is harmless to the highlight, which also waits for
    // the form to be visible.
    onCreate()
    requireLogin('create_click', () => openStack(PopupId.AppDetail, { data: app, source: 'appCard' }))
  }

  return (
    <article>
      <button type="button" aria-label={app.name} className={styles.picture} onClick={openApp}>
        <SceneCover item={item} className={classNames(isChosen && styles.chosen)} />
      </button>
      <div className={styles.foot}>
        <span className={styles.runs}>
          <SvgIcon icon="base-heat" size={16} />
          <CompactNumber num={app.useTotal} />
        </span>
        <Button type="secondary" size="mini" onClick={create}>
          {i18n.get('Use_Action')}
        </Button>
      </div>
    </article>
  )
}
