/*
 * Shows choices as chips in one scrolling row, with an arrow at each end that has more to show.
 * `useScrollEnds` watches the row and supplies both the flags that mount the arrows and the `turn`
 * that they call. A press on a chip reports its key and name to the caller, who holds `activeKey`,
 * and then brings that chip fully into view.
 */
import { type MouseEvent, useRef } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { useScrollEnds } from '#/ui-kit/hooks/useScrollEnds'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { Chip } from './Chip'
import styles from './ScrollTabs.module.css'

interface ScrollTabsProps {
  /**
   * `key` tells the chips apart and has to be unique; `name` is what the chip shows.
   */
  tabs: readonly { key: string; name: string }[]
  activeKey: string
  onChange: (key: string, name: string) => void
  'aria-label'?: string
  className?: string
}

/** Choices in one row, for a mouse: where they don't fit, arrows lead on. */
export function ScrollTabs({ tabs, activeKey, onChange, className, ...rest }: ScrollTabsProps) {
  const rowRef = useRef<HTMLDivElement>(null)
  // The ref has to stay on the element that holds the chips, not on the fieldset, since the arrows
  // stand outside of what scrolls.
  const { hasBefore, hasAfter, turn, fade } = useScrollEnds(rowRef, tabs)

  function choose({ currentTarget }: MouseEvent, key: string, name: string) {
    // The open choice isn't reported again, yet a press on it still scrolls it into view when it
    // is partly hidden.
    if (key !== activeKey) onChange(key, name)
    // Only one that is cut off moves.
    currentTarget.scrollIntoView({ block: 'nearest', inline: 'nearest', behavior: smoothScroll() })
  }

  return (
    <fieldset {...rest} className={classNames(styles.box, className)}>
      {hasBefore && <Arrow side="before" onClick={() => turn(-1)} />}
      <div ref={rowRef} className={classNames(styles.row, fade)}>
        {tabs.map(({ key, name }) => (
          <Chip key={key} selected={key === activeKey} onClick={event => choose(event, key, name)}>
            {name}
          </Chip>
        ))}
      </div>
      {hasAfter && <Arrow side="after" onClick={() => turn(1)} />}
    </fieldset>
  )
}

/** The Tab key brings each choice into sight by itself. */
const Arrow = ({ side, onClick }: { side: 'before' | 'after'; onClick: () => void }) => (
  <button
    type="button"
    tabIndex={-1}
    className={classNames(styles.arrow, styles[side])}
    aria-label={i18n.get(side === 'before' ? 'Imagedetail_Previous_Tip' : 'Imagedetail_Toggle_Tip')}
    onClick={onClick}
  >
    <SvgIcon icon={side === 'before' ? 'base-arrowLeft' : 'base-arrowRight'} size={16} />
  </button>
)
