/*
 * Maps each tab's name to a skeleton, shifted down where the tab needs room at the top.
 */
import type { ComponentType } from 'react'
import { DiscoverSkeleton } from '#/features/feed/discover/DiscoverSkeleton'
import {
  ConversationListSkeleton,
  PersonPageSkeleton,
  ToolPageSkeleton,
  TopicListSkeleton,
} from '#/ui-kit/feedback/tabSkeletons'

const BELOW_HEADER = { marginBlockStart: 'calc(var(--header-height) + var(--status-bar-height))' }

const OUTLINES = {
  discover: DiscoverSkeleton,
  // Leaves room for the status bar alone, unlike the outlines that also clear a header.
  studio: () => <ToolPageSkeleton style={{ marginBlockStart: 'var(--status-bar-height)' }} />,
  community: TopicListSkeleton,
  chat: () => <ConversationListSkeleton style={BELOW_HEADER} />,
  profile: () => <PersonPageSkeleton style={BELOW_HEADER} />,
} satisfies Record<string, ComponentType>

/**
 * `satisfies` keeps the literal keys, so a name without an outline fails to compile.
 */
export type OutlinedTab = keyof typeof OUTLINES

/** What a tab shows until its code has come. */
export function TabOutline({ tab }: { tab: OutlinedTab }) {
  const Outline = OUTLINES[tab]
  return <Outline />
}
