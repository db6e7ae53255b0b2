import { classNames } from '#/ui-kit/classNames'
import { Skeleton } from '#/ui-kit/feedback/Skeleton'
import tabs from './pageTabs.module.css'

const WORD_WIDTHS = [58, 74, 52]

/** The names of a page's parts, before its code is there. */
export const TabsOutline = ({ count = 3, className }: { count?: number; className?: string }) => (
  <div className={classNames(tabs.tabs, className)}>
    {WORD_WIDTHS.slice(0, count).map(width => (
      <Skeleton key={width} width={width} height={12} isStill />
    ))}
  </div>
)
