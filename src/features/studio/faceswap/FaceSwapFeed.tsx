import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { useStore } from 'zustand'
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
import { getUrlParam, syncFilterQuery } from '#/foundation/util/urlQuery'
import { openStack } from '#/navigation/popupStack'
import { isScreenBuilt } from '#/navigation/screens'
import { usePopupBack } from '#/navigation/usePopupBack'
import { Button } from '#/ui-kit/controls/Button'
import { Header } from '#/ui-kit/controls/Header'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { useOnline } from '#/ui-kit/hooks/useOnline'
import { createTemplateList, type TemplateList } from './createTemplateList'
import styles from './FaceSwapFeed.module.css'
import { TemplateWall } from './TemplateWall'

const PATH = '/faceswap'

/** Templates that a link or a campaign names, before all others. Whoever comes back later finds the usual order. */
function takeFirstIds(ids = ''): Id[] {
  const { topFaceSwapIds } = useEntryStore.getState()
  useEntryStore.setState({ topFaceSwapIds: [] })
  return ids ? ids.split(',').filter(Boolean) : topFaceSwapIds
}

/** Films to put a face in, in tabs of labels. */
export function FaceSwapFeed({ topFaceSwapIds }: { topFaceSwapIds?: string }) {
  const [templates] = useState(() => createTemplateList(takeFirstIds(topFaceSwapIds)))
  const { labels, activeId, areLabelsFailed, lists, loadLabels } = useStore(templates)
  const goBack = usePopupBack(PopupId.FaceSwapFeedPopup, '/studio')
  const isLogin = useIsLogin()

  function select(labelId: Id) {
    templates.getState().open(labelId)
    syncFilterQuery({ labelId }, PATH)
  }

  useEffect(() => void start(templates), [templates])
  useOnline(() => areLabelsFailed && void loadLabels())
  const followLink = useEffectEvent((chosen: { type: string; id: Id }) => {
    if (chosen.type === 'faceswap') select(chosen.id)
  })
  useEffect(() => contentEvents.on('labelChosen', chosen => followLink(chosen)), [])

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
      {labels.length > 0 && (
        <Tabs
          items={labels.map(({ id, name }) => ({ key: id, label: name }))}
          activeKey={activeId}
          onChange={select}
          className={styles.tabs}
        />
      )}
      <div className={styles.panes}>
        {Object.keys(lists).map(labelId => (
          <Pane
            key={labelId}
            templates={templates}
            labelId={labelId}
            labelName={labels.find(({ id }) => id === labelId)?.name}
            isOpen={labelId === activeId}
          />
        ))}
      </div>
      {isScreenBuilt(PopupId.CustomFaceSwapPopup) && <OwnVideoButton />}
    </div>
  )
}

/** The page may be entered with a label. One that isn't there leads to everything. */
async function start(templates: TemplateList): Promise<void> {
  const wanted = getUrlParam('labelId') ?? ''
  if (!wanted) templates.getState().open('')
  await templates.getState().loadLabels()
  if (!wanted) return
  const isThere = templates.getState().labels.some(({ id }) => id === wanted)
  templates.getState().open(isThere ? wanted : '')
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

interface PaneProps {
  templates: TemplateList
  labelId: Id
  labelName?: string
  isOpen: boolean
}

function Pane({ templates, labelId, labelName, isOpen }: PaneProps) {
  const scrollRef = useRef<HTMLDivElement>(null)
  return (
    <div
      ref={scrollRef}
      role="tabpanel"
      aria-label={labelName}
      hidden={!isOpen}
      className={styles.pane}
      data-label-id={labelId || 'All'}
      data-label-name={labelName}
    >
      <TemplateWall
        templates={templates}
        labelId={labelId}
        scrollRef={scrollRef}
        origin="faceswap"
        isActive={isOpen}
      />
    </div>
  )
}
