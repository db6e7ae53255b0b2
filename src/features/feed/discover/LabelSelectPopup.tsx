/*
 * Shows the labels as chips in a native modal dialog whose visibility the parent owns. An effect
 * turns `isPopupVisible` into `showModal()` or `close()`. The close button, a tap beside the
 * panel, the back action and a chosen label all call `closePopup`, and the parent's changed flag
 * then closes the dialog. Escape goes the other way: the browser closes the dialog first, and
 * `onClose` tells the parent.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import type { Label } from '#/foundation/api/records/apps'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { encryptedSessionStorage } from '#/foundation/storage/EncryptedStorage'
import { SESSION_KEYS } from '#/foundation/storage/storageKeys'
import { holdBack } from '#/navigation/popupStack'
import { Chip } from '#/ui-kit/controls/Chip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './LabelSelectPopup.module.css'

interface LabelSelectPopupProps {
  labels: readonly Label[]
  /** The present label. */
  activeKey: Id
  isPopupVisible: boolean
  /**
   * Must bear being called twice for one closing, because `dialog.close()` raises the close event
   * and so calls it again.
   */
  closePopup: () => void
  onChange: (labelId: Id) => void
}

/** All labels at once, on a panel that comes down from the top. */
export function LabelSelectPopup(props: LabelSelectPopupProps) {
  const { labels, activeKey, isPopupVisible, closePopup, onChange } = props
  const dialogRef = useRef<HTMLDialogElement>(null)
  const listRef = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const dialog = dialogRef.current
    if (!dialog) return
    // A modal dialog lies above the page, makes the rest of it inert and closes with Escape. If
    // the flag is false on mount, `close()` on the closed dialog does nothing.
    if (isPopupVisible) dialog.showModal()
    else dialog.close()
    listRef.current?.scrollTo({ top: 0 })
    // The browser would choose the list, and a screen reader read all of it.
    if (isPopupVisible)
      dialog.querySelector<HTMLElement>('[aria-pressed="true"]')?.focus({ preventScroll: true })
  }, [isPopupVisible])

  // Calls the newest `closePopup`, though the effect below runs only when the visibility changes.
  // A parent may thus pass a new function with each render.
  const closeByBack = useEffectEvent(closePopup)
  useEffect(() => (isPopupVisible ? holdBack(() => closeByBack()) : undefined), [isPopupVisible])

  // The active label can be tapped too, so `onChange` must also accept the present id.
  function choose({ id, name }: Label) {
    encryptedSessionStorage.setItem(SESSION_KEYS.LABEL_ID, id)
    encryptedSessionStorage.setItem(SESSION_KEYS.LABEL_NAME, name)
    onChange(id)
    closePopup()
  }

  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the browser closes a dialog with Escape.
    <dialog
      ref={dialogRef}
      className={styles.panel}
      aria-label={i18n.get('Tag_SelectCategory_Text')}
      onClose={closePopup}
      onClick={event => {
        // What lies around the panel belongs to the dialog itself.
        if (event.target === event.currentTarget) closePopup()
      }}
    >
      <div className={styles.content}>
        <h2 className={styles.title}>{i18n.get('Tag_SelectCategory_Text')}</h2>
        <div ref={listRef} className={styles.labels}>
          {labels.map(label => (
            <Chip key={label.id} selected={label.id === activeKey} onClick={() => choose(label)}>
              {label.name}
            </Chip>
          ))}
        </div>
        <button
          type="button"
          className={styles.close}
          aria-label={i18n.get('Common_Close_Action')}
          onClick={closePopup}
        >
          <SvgIcon icon="base-arrowUp" size={20} />
        </button>
      </div>
    </dialog>
  )
}
