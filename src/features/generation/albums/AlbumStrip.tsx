import { type ReactNode, useEffect, useRef } from 'react'
import type { Label } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { smoothScroll } from '#/foundation/platform/wantsLessMotion'
import { classNames } from '#/ui-kit/classNames'
import { Tabs } from '#/ui-kit/controls/Tabs'
import { type IconSource, SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './AlbumStrip.module.css'

interface AlbumStripProps {
  labels: Label[]
  activeId: Id
  onOpen: (labelId: Id) => void
  /** One of them is being made. */
  isBusy: boolean
  /** The first card, for wishes of one's own. */
  custom: { icon: IconSource; isChosen: boolean; onPress: () => void }
  /** Moves the chosen card into the middle whenever it changes. */
  chosen: unknown
  children: ReactNode
}

/** Small cards in a row under a result, in tabs of labels. */
export function AlbumStrip({ labels, activeId, onOpen, isBusy, custom, chosen, children }: AlbumStripProps) {
  const stripRef = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const strip = stripRef.current
    const card = chosen !== undefined && strip?.querySelector('[aria-pressed="true"]')
    if (!strip || !card) return
    const [space, box] = [strip.getBoundingClientRect(), card.getBoundingClientRect()]
    strip.scrollBy({ left: box.x + box.width / 2 - (space.x + space.width / 2), behavior: smoothScroll() })
  }, [chosen])

  return (
    <section
      data-album
      className={classNames(styles.album, isBusy && styles.busy)}
      aria-busy={isBusy}
      // The pressed card keeps the focus.
      onClickCapture={event => isBusy && event.stopPropagation()}
    >
      {labels.length > 0 && (
        <Tabs
          items={labels.map(({ id, name }) => ({ key: id, label: name }))}
          activeKey={activeId}
          onChange={onOpen}
          className={styles.tabs}
        />
      )}
      <div ref={stripRef} className={styles.strip}>
        <button
          type="button"
          className={classNames(styles.custom, custom.isChosen && styles.chosen)}
          onClick={custom.onPress}
        >
          <SvgIcon icon={custom.icon} size={24} />
          {i18n.get('Custom_Title')}
        </button>
        {children}
      </div>
    </section>
  )
}

interface AlbumCardProps {
  label: string
  isChosen: boolean
  onPress: () => void
  children: ReactNode
}

export function AlbumCard({ label, isChosen, onPress, children }: AlbumCardProps) {
  return (
    <button
      type="button"
      aria-label={label}
      aria-pressed={isChosen}
      className={classNames(styles.card, isChosen && styles.chosen)}
      onClick={onPress}
    >
      {children}
    </button>
  )
}
