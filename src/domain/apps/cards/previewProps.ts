import type { ComponentProps, SyntheticEvent } from 'react'
import { previewPlayback } from '#/domain/apps/model/appCategory'

/** How an app's sample video previews: silent, at its own speed, and back to the start before it gets long. */
export function previewProps(appCategory: string | undefined): ComponentProps<'video'> {
  const { playbackRate, maxDuration = Number.POSITIVE_INFINITY } = previewPlayback(appCategory)
  return {
    muted: true,
    loop: true,
    autoPlay: false,
    onPlay: ({ currentTarget }: SyntheticEvent<HTMLVideoElement>) => {
      currentTarget.playbackRate = playbackRate
    },
    onTimeUpdate: ({ currentTarget }: SyntheticEvent<HTMLVideoElement>) => {
      if (currentTarget.currentTime >= maxDuration) currentTarget.currentTime = 0
    },
  }
}
