import type { ReactNode } from 'react'
import { recommendationProps } from '#/analytics/context/loggingContext'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import type { EachRun } from '#/domain/runs/session/SessionState'
import { AppSessionProvider } from '#/domain/runs/session/useAppSession'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id, PublicationId, ShortId } from '#/foundation/api/records/common'
import type { TrackInfo } from './useRunButton'

export interface AppDetailPageProps {
  pubId: PublicationId | ShortId
  /** What the opener knows of the app stands on the page at once. */
  preloadData?: Publication
  /** Stored parameters of a creation, to fill the form with. */
  initParam?: string
  /** Puts the user's own pictures in place of the creation's. */
  needReplaceParam?: boolean
  eachRun?: EachRun
  aiRecTraceInfo?: string
  origin?: string
  /** In place of the usual way back. */
  close?: () => void
  trackInfo?: TrackInfo
  isSearch?: boolean
  topicId?: Id
  galleryId?: Id
  /** What a message leads to: the comments open with it. */
  topCommentId?: Id
}

/** Around the page of an app, in either layout: the session of the app, and where its events happen. */
export function AppPageSession({
  preloadData,
  initParam,
  needReplaceParam,
  eachRun,
  isSearch,
  topicId,
  galleryId,
  origin,
  children,
}: Omit<AppDetailPageProps, 'pubId'> & { children: ReactNode }) {
  return (
    <AppSessionProvider init={{ isSearch, app: preloadData, initParam, needReplaceParam, eachRun }}>
      <TrackingParamsProvider
        value={{
          topicId,
          galleryId,
          origin,
          generatePlace: 'detail',
          postId: eachRun?.postParam?.postId,
          ...recommendationProps(preloadData?.resource?.id ?? ''),
        }}
      >
        {children}
      </TrackingParamsProvider>
    </AppSessionProvider>
  )
}
