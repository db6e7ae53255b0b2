import { useEffect, useRef } from 'react'
import { openAppComments } from '#/domain/posts/comments/openAppComments'
import type { Publication } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'

/** Opens the comments once, as soon as the app is known, where a message has led to one of them. */
export function useTopComment(app: Publication | undefined, topCommentId: Id | undefined): void {
  const isOpened = useRef(false)
  useEffect(() => {
    if (!app || !topCommentId || isOpened.current) return
    isOpened.current = true
    openAppComments(app, { topCommentId })
  }, [app, topCommentId])
}
