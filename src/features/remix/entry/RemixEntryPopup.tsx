/*
 * Shows what an app is made of, its prompt and its pictures, and offers to start remixing the
 * copy. While the card is being read, the editor's code is already loading. Starting reports the
 * facts, opens the editor on the copy and closes this popup; any other way of closing it is
 * reported as declining when the component unmounts. The ref `isStarted` tells the two apart.
 */
import { type CSSProperties, useEffect, useRef } from 'react'
import { useCreditsStore } from '#/account/useCreditsStore'
import { tracker } from '#/analytics/tracker'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import { parseSizeTag } from '#/domain/apps/model/resultSize'
import { PromptText } from '#/domain/forms/prompt/PromptText'
import { StudioTool } from '#/domain/runs/model/studioTools'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { closeOnceCovered, openStack, popStack } from '#/navigation/popupStack'
import { screens } from '#/navigation/screens'
import { Button } from '#/ui-kit/controls/Button'
import { Tag } from '#/ui-kit/feedback/Tag'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './RemixEntryPopup.module.css'
import { readRemixParts } from './readRemixParts'

/**
 * Indexed by `filterLevel - 1`, so levels run from 1 to 3: level 2 takes the second text.
 */
const LEVELS: TextKey[] = ['Remix_DifficultyLevel1', 'Remix_DifficultyLevel2', 'Remix_DifficultyLevel3']

export interface RemixEntryPopupProps {
  /** What was copied, and the copy. */
  data: Publication
  /**
   * Of the copy, which the editor opens. The id inside `data.resource` is that of the original,
   * used for events and for the addresses of its pictures.
   */
  id: Id
  userLevel: number
  filterLevel: number
  /** Where the remix began, as events name it. */
  origin: string
  coverUrl?: string
}

/** Says what can be changed in an app that was just copied, and how hard that is. */
export function RemixEntryPopup(props: RemixEntryPopupProps) {
  const { data, id, userLevel, filterLevel, origin, coverUrl = '' } = props
  const { id: appId, shortId, form, creationInfo } = data.resource
  const { prompt, pictures } = readRemixParts(form)
  // A ref and not state, because the cleanup below must see the value of the moment, and nothing
  // on the card changes with it.
  const isStarted = useRef(false)

  // A failed load is ignored, as nothing on this card depends on it.
  useEffect(() => {
    // Ready by the time that somebody has read this.
    screens
      .rowOf(PopupId.RemixPopup)
      ?.load?.()
      .catch(() => {})
  }, [])

  // The event hangs on the cleanup, so every way of closing is covered without a handler of its
  // own. A change in one of the dependencies runs the cleanup too and would report a decline with
  // the former values, so they should stay the same while the card is open.
  useEffect(() => {
    const place = {
      app_id: appId,
      short_id: shortId,
      user_level: userLevel,
      filter_level: filterLevel,
      origin,
    }
    // A tap beside the card declines as well.
    return () => {
      if (!isStarted.current) tracker.action.remix_notnow_click(place)
    }
  }, [appId, shortId, userLevel, filterLevel, origin])

  function start() {
    // A second tap before the card is gone would otherwise report and open the editor twice.
    if (isStarted.current) return
    // Must be set before this popup closes, or the unmount would report a decline as well.
    isStarted.current = true
    // Read at the time of the tap; the card shows nothing of it and so needs no subscription.
    const { isVIP, currentBilling, getUserPower } = useCreditsStore.getState()
    tracker.action.remix_begin_click({
      app_id: appId,
      appid: shortId,
      is_vip: isVIP,
      vip_type: currentBilling.billInterval || 'none',
      credits_balance: getUserPower(),
      user_level: userLevel,
      filter_level: filterLevel,
      origin,
      original_filter_type: getAbilityName(data) === StudioTool.VideoGenerate ? 'ai_video' : 'image',
    })
    // The editor is opened first, so that there is something to cover this popup by the time it is
    // asked to close.
    openStack(PopupId.RemixPopup, { appBuildId: id, origin })
    closeOnceCovered(PopupId.RemixEntryPopup)
  }

  const words = i18n.get('Remix_DefaultTitle_Prompt')
  const images = i18n.get('Remix_DefaultTitle_Image')
  const hasBoth = Boolean(prompt && pictures.length)
  // Both parts give the joint wording, pictures alone give `images`, and anything else gives
  // `words`, also when the form has neither.
  const content = hasBoth ? i18n.get('Remix_DefaultTitle_ImaAndPrompt') : pictures.length ? images : words
  // At most two pictures are drawn, but the size goes by the full count: with five, the two that
  // show are the small ones.
  return (
    <section className={styles.card}>
      <div className={styles.cover}>
        <CoverMedia src={coverUrl} isFirst videoProps={{ loop: true }} />
        <Tag className={styles.level}>
          {i18n.get('Remix_DifficultyLevel', { level: i18n.get(LEVELS[filterLevel - 1]) })}
        </Tag>
        <div className={styles.parts}>
          <h1 className={styles.title}>{i18n.get('Remix_DefaultTitle', { content })}</h1>
          <div className={styles.row} style={pictureSize(pictures.length, creationInfo)}>
            {pictures.slice(0, 2).map(({ id: pictureId, imgData, path }) => (
              <span key={pictureId} className={styles.picture}>
                <CoverMedia
                  src={cdnImageUrl(appFormAssetUrl(appId, imgData, path), { resize: '300' })}
                  isFirst
                />
              </span>
            ))}
            {hasBoth && <SvgIcon icon="base-plus" size={24} />}
            {prompt && (
              <p className={styles.prompt}>
                <PromptText {...prompt} isPlain />
              </p>
            )}
          </div>
        </div>
      </div>
      <div className={styles.choice}>
        <h2 className={styles.name}>{i18n.get('Remix_Entry')}</h2>
        <p className={styles.hint}>
          {hasBoth
            ? i18n.getHtml('Remix_ModalText_ImaAndPrompt', { image: images, text: words })
            : i18n.getHtml('Remix_ModalText_ImaOrPrompt', { text: content })}
        </p>
        <Button size="large" block onClick={start}>
          {i18n.get('Remix_Begin')}
        </Button>
        <Button type="ghost" block onClick={() => popStack(PopupId.RemixEntryPopup)}>
          {i18n.get('Remix_NotNow')}
        </Button>
      </div>
    </section>
  )
}

/** Pictures have the shape of what the app makes; two of them are smaller. */
function pictureSize(count: number, creationInfo: string): CSSProperties {
  // One landscape picture is 100px wide and 75px high; two portrait ones are 60px by 80px each.
  // With equal sides neither comparison holds, so both get the long side and the picture is
  // square.
  const { width, height } = parseSizeTag(creationInfo)
  const long = count > 1 ? 80 : 100
  const short = long * 0.75
  // The cast is needed because `CSSProperties` does not know custom properties; the stylesheet can
  // read these two.
  return {
    '--width': `${width < height ? short : long}px`,
    '--height': `${width > height ? short : long}px`,
  } as CSSProperties
}
