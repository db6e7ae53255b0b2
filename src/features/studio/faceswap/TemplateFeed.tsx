/*
 * Shows the films of a wall full screen, beginning with the one that was tapped. It reads the same
 * store as the wall, so pages loaded here lengthen the wall too. Each turn puts the id of the
 * current film into the address.
 */
import { useEffect } from 'react'
import { useStore } from 'zustand'
import type { Id } from '#/foundation/api/records/common'
import type { FaceSwapTemplate } from '#/foundation/api/records/files'
import { PopupId } from '#/foundation/popupIds'
import { emptyList } from '#/foundation/state/pagedList'
import { keepText } from '#/foundation/storage/plainStorage'
import { openStack, replaceAddress } from '#/navigation/popupStack'
import { usePopupBack } from '#/navigation/usePopupBack'
import type { TemplateList } from './createTemplateList'
import { FilmScreen } from './FilmScreen'

const GUIDE_KEY = 'isGestureGuidance'

export interface TemplateFeedProps {
  /** The wall that one comes from: both show the same films. */
  templates: TemplateList
  labelId: Id
  templateId: Id
  galleryId?: Id
}

/** The films of a wall, one below the other. */
export function TemplateFeed({ templates, labelId, templateId, galleryId }: TemplateFeedProps) {
  // A label that has not been opened yet has no entry, and an empty list stands in for it.
  const list = useStore(templates, ({ lists }) => lists[labelId]) ?? emptyList<FaceSwapTemplate>()
  const goBack = usePopupBack(PopupId.FaceswapTikTokMode, '/faceswap')

  // The key is written as soon as the guide opens, not when it is closed, so a reload in between
  // does not bring it back.
  useEffect(() => {
    if (localStorage.getItem(GUIDE_KEY)) return
    openStack(PopupId.GestureGuidancePopup, { type: 'faceswap' })
    keepText(localStorage, GUIDE_KEY, 'true')
  }, [])

  return (
    <FilmScreen
      films={list}
      startId={templateId}
      galleryId={galleryId}
      generatePlace="direct"
      onBack={goBack}
      onLoadMore={() => void templates.getState().loadMore(labelId)}
      onTurn={({ id }) => replaceAddress(`/faceswap/${encodeURIComponent(id)}`)}
    />
  )
}
