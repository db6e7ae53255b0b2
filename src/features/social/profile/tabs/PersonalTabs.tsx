/*
 * Shows the tab bar of a profile and a pane for each tab, all inside one scroller that the parent
 * owns. Since the panes share that scroller, the position of the tab being left is noted before
 * select runs, and a layout effect restores it once the new tab is open. Panes that are not open
 * are hidden, not removed.
 */
import { type RefObject, useLayoutEffect, useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { InSmallSteps } from '#/ui-kit/lazy/InSmallSteps'
import styles from './PersonalTabs.module.css'
import type { ProfileTabs } from './useProfileTabs'

interface PersonalTabsProps {
  tabs: ProfileTabs
  scrollRef: RefObject<HTMLElement | null>
  /** What stands above the tabs and scrolls away. */
  headRef: RefObject<HTMLElement | null>
}

/** The parts of a profile. All scroll together with its head, and each is found again where it was left. */
export function PersonalTabs({ tabs, scrollRef, headRef }: PersonalTabsProps) {
  const { items, open, isMounted, select } = tabs
  const scrollTops = useRef<Record<string, number>>({})

  function change(key: string) {
    // This must come before select, while open and the scroller still belong to the tab being
    // left.
    scrollTops.current[open.key] = scrollRef.current?.scrollTop ?? 0
    select(key)
  }

  // A layout effect runs before the browser paints, so the new pane is not seen at the old pane's
  // position.
  useLayoutEffect(() => {
    const scroller = scrollRef.current
    const stuckAt = headRef.current?.offsetHeight ?? 0
    if (!scroller) return
    // With a head 300 high, a scroller at 200 stays put, as the head is still in view. At 700 it
    // goes to the tab's saved 900, or to 300 if the tab had 120 or nothing saved, so the bar stays
    // at the top.
    if (scroller.scrollTop >= stuckAt) {
      scroller.scrollTop = Math.max(stuckAt, scrollTops.current[open.key] ?? 0)
    }
    // A list that was hidden does not know yet what can be seen of it.
    scroller.dispatchEvent(new Event('scroll'))
  }, [open.key])

  return (
    <>
      <div className={styles.bar}>
        <Tabs
          items={items.map(({ key, title, isPrivate }) => ({
            key,
            label: isPrivate ? (
              <span className={styles.label}>
                {i18n.get(title)} <SvgIcon icon="base-lock" size={16} />
              </span>
            ) : (
              i18n.get(title)
            ),
          }))}
          activeKey={open.key}
          onChange={change}
          className={styles.tabs}
        />
      </div>
      {items.map(tab => {
        const isOpen = tab.key === open.key
        return (
          <div
            key={tab.key}
            role="tabpanel"
            aria-label={i18n.get(tab.title)}
            className={styles.pane}
            hidden={!isOpen}
          >
            {isMounted(tab) && (
              <InSmallSteps>
                <tab.View isOpen={isOpen} scrollRef={scrollRef} />
              </InSmallSteps>
            )}
          </div>
        )
      })}
    </>
  )
}
