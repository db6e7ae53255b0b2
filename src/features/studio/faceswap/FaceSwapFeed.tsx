/*
 * Shows walls of films, one pane for each label, all fed by one list store that is created with
 * the screen. The list begins with the ids that a link or campaign named, which are taken out of
 * the entry store in the same step. A label chosen elsewhere arrives as an event and is opened
 * through the same store.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { requireLogin } from '#/account/requireLogin'
import { useCreditsStore } from '#/account/useCreditsStore'
import { useEntryStore } from '#/account/useEntryStore'
import { useIsLogin } from '#/account/useUserStore'
import { TaskEntranceButton } from '#/domain/runs/entrance/TaskEntranceButton'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { createShareActions } from '#/domain/share/createShareActions'
import type { Id } from '#/foundation/api/records/common'
import { contentEvents } from '#/foundation/events/contentEvents'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import type { ScreenParams } from '#/navigation/ScreenParams'
import { isScreenBuilt } from '#/navigation/screens'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { LabelledPanes } from '../lists/LabelledPanes'
import { openLabel } from '../lists/openLabel'
import { createTemplateList } from './createTemplateList'
import styles from './FaceSwapFeed.module.css'
import { TemplateWall } from './TemplateWall'

const PATH = '/faceswap'

/** Templates that a link or a campaign names, before all others. Whoever comes back later finds the usual order. */
function takeFirstIds(ids = ''): Id[] {
  // Read before the next line empties the store. It is emptied even if the parameter names ids,
  // and the parameter then wins.
  const { topFaceSwapIds } = useEntryStore.getState()
  useEntryStore.setState({ topFaceSwapIds: [] })
  // Empty parts are dropped: "12,,15" gives 12 and 15. Without a parameter the ids of the entry
  // store are used.
  return ids ? ids.split(',').filter(Boolean) : topFaceSwapIds
}

/** Films to put a face in, in tabs of labels. */
export function FaceSwapFeed({ topFaceSwapIds, labelId }: ScreenParams[PopupId.FaceSwapFeedPopup]) {
  // Created in the state initializer because takeFirstIds uses up its source: called again on a
  // later render, it would find the entry store empty. It also keeps one store for all panes, so a
  // changed parameter does not rebuild the list.
  const [templates] = useState(() => createTemplateList(takeFirstIds(topFaceSwapIds)))
  const goBack = usePopupBack(PopupId.FaceSwapFeedPopup, '/studio')
  const isLogin = useIsLogin()

  // Events for labels of other kinds pass by here. The effect event lets the single subscription
  // below use current values.
  const followLink = useEffectEvent((chosen: { type: string; id: Id }) => {
    if (chosen.type === 'faceswap') openLabel(templates.getState(), chosen.id, PATH)
  })
  useEffect(() => contentEvents.on('labelChosen', chosen => followLink(chosen)), [])

  // Inside renderPane, labelId is the pane's own label and hides the parameter of the same name,
  // which goes to `entered`.
  return (
    <div className={styles.page}>
      <Header
        title={i18n.get('Studio_Faceswap_Title')}
        onBack={goBack}
        end={
          <>
            <HeaderButton icon="base-share" aria-label={i18n.get('Business_Share_Action')} onClick={share} />
            {isLogin && <TaskEntranceButton />}
          </>
        }
      />
      <LabelledPanes
        store={templates}
        entered={labelId}
        path={PATH}
        className={styles.pane}
        renderPane={({ labelId, isOpen, scrollRef }) => (
          <TemplateWall
            templates={templates}
            labelId={labelId}
            scrollRef={scrollRef}
            origin="faceswap"
            isActive={isOpen}
          />
        )}
      />
      {isScreenBuilt(PopupId.CustomFaceSwapPopup) && <OwnVideoButton />}
    </div>
  )
}

function share() {
  void createShareActions().shareFaceSwapPage({
    shareWay: 'poster',
    faceSwapId: '',
    imageSrc: '',
    desc: '',
    shareOrigin: 'faceswap',
    ability_name: StudioTool.FaceSwap,
  })
}

/** Members can put a face into a film of their own. */
function OwnVideoButton() {
  // While the credits are not known this is false, so the upload icon comes first and may give way
  // to the member icon. Only the icon depends on it: a tap leads through the login to the same
  // popup either way.
  const isForMembers = useCreditsStore(state => state.isKnown && !state.canUseUploadVideo())
  return (
    <Button
      size="middle"
      className={styles.own}
      icon={isForMembers ? 'base-member-fill' : 'base-upload'}
      onClick={() => requireLogin('custom_upload_click', () => openStack(PopupId.CustomFaceSwapPopup))}
    >
      {i18n.get('FaceSwap_CustomTemplate_Button')}
    </Button>
  )
}
