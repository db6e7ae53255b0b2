/*
 * Draws the notices of the toast store and keeps a closed one on the page until its leaving
 * animation has ended. The store knows just the current notices, so a local list remembers those
 * drawn before. What is in that list but no longer in the store is leaving; the end of its
 * animation takes it off the list.
 */
import { useEffect, useState } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { sayWhatWasLeft } from '#/foundation/util/noticeAfterLoad'
import { startNotices, Toast, type ToastKind, type ToastNotice, useToastStore } from '#/foundation/util/Toast'
import { classNames } from '#/ui-kit/classNames'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './ToastHost.module.css'

/**
 * A new `ToastKind` doesn't compile until it has an icon here. Neutral notices draw none.
 */
const ICONS: Record<ToastKind, IconName> = {
  success: 'toast-success',
  error: 'toast-error',
  warning: 'toast-warning',
  info: 'toast-info',
}

/** Draws the notices that `Toast` shows, above everything. Stands once on the page, outside the popups. */
export function ToastHost() {
  const notices = useToastStore(state => state.notices)
  const [drawn, setDrawn] = useState(notices)
  // Worked out while rendering, so a closed notice is still there in the very render that misses
  // it in the store. With 1 and 2 drawn and 2 and 3 in the store, 1 is leaving.
  const leaving = drawn.filter(({ id }) => !notices.some(notice => notice.id === id))

  useEffect(startNotices, [])
  useEffect(sayWhatWasLeft, [])
  useEffect(() => {
    // Keeps those still leaving and adds the current ones: 1, 2 and then 2, 3 become 1, 2, 3.
    setDrawn(before => [...before.filter(({ id }) => !notices.some(notice => notice.id === id)), ...notices])
  }, [notices])

  return (
    <div className={styles.host} data-react-aria-top-layer="true" aria-live="polite">
      {/* One list: a notice that was drawn anew to leave would be read out again. */}
      {[...leaving, ...notices].map(notice => (
        <NoticeView
          key={notice.id}
          notice={notice}
          onLeft={
            leaving.includes(notice)
              ? () => setDrawn(before => before.filter(({ id }) => id !== notice.id))
              : undefined
          }
        />
      ))}
    </div>
  )
}

/** With `onLeft` the notice is on its way out. */
function NoticeView({ notice, onLeft }: { notice: ToastNotice; onLeft?: () => void }) {
  // `light` matters for the success icon alone.
  const { kind, content, closable, light } = notice
  return (
    <div
      role={kind === 'error' ? 'alert' : undefined}
      className={classNames(styles.notice, styles.pill, onLeft && styles.leaving)}
      onAnimationEnd={onLeft}
    >
      {kind !== 'neutral' && (
        <SvgIcon
          icon={light && kind === 'success' ? 'toast-success-light' : ICONS[kind]}
          size={24}
          className={styles[kind]}
        />
      )}
      <div className={styles.content}>{content}</div>
      {closable && (
        <button
          type="button"
          className={styles.close}
          aria-label={i18n.get('Common_Close_Action')}
          onClick={() => Toast.close(notice.id)}
        >
          <SvgIcon icon="base-close" size={16} />
        </button>
      )}
    </div>
  )
}
