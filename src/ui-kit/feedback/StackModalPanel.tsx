/*
 * Lays out a dialog's panel: a close button, a header, the content and a footer with two answers.
 * The header and footer each give way to a node from the caller, and so does each answer button.
 * The panel holds no state and can't close itself; every way out that it draws ends in `onClose`.
 */
import type { CSSProperties, ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import styles from './StackModalPanel.module.css'

export interface StackModalPanelProps {
  /** Closes what the panel lies in; after a button's own action, too. */
  onClose: () => void
  title?: ReactNode
  desc?: ReactNode
  content?: ReactNode
  /**
   * With `okButtonRender` the text and the click function here go unused, and closing is up to the
   * rendered node.
   */
  okButtonProps?: {
    okButtonRender?: ReactNode
    okText?: ReactNode
    okClickFunc?: () => void
  }
  cancelButtonProps?: {
    cancelButtonRender?: ReactNode
    cancelText?: ReactNode
    cancelClickFunc?: () => void
  }
  /**
   * Null or undefined brings the default back, while `false` leaves the place empty.
   */
  renderHeader?: ReactNode
  renderFooter?: ReactNode
  /**
   * Part of the default footer, so it isn't drawn beside a `renderFooter`.
   */
  renderFooterLeft?: ReactNode
  className?: string
  style?: CSSProperties
  closeButtonStyle?: CSSProperties
}

/** A dialog in a drawer of the wide layout. */
export function StackModalPanel({
  onClose,
  title,
  desc,
  content,
  okButtonProps: ok = {},
  cancelButtonProps: cancel = {},
  renderHeader,
  renderFooter,
  renderFooterLeft,
  className,
  style,
  closeButtonStyle,
}: StackModalPanelProps) {
  // The action isn't awaited: the panel closes as soon as it returns, and stays open if it throws.
  const answer = (action?: () => void) => {
    action?.()
    onClose()
  }
  // Without a title the description isn't drawn either.
  const header = title && (
    <header>
      <h2 className={styles.title}>{title}</h2>
      {desc && <p className={styles.desc}>{desc}</p>}
    </header>
  )
  const footer = (
    <footer className={styles.footer}>
      {renderFooterLeft}
      {cancel.cancelButtonRender ?? (
        <Button type="secondary" onClick={() => answer(cancel.cancelClickFunc)}>
          {cancel.cancelText ?? i18n.get('Common_Cancel_Action')}
        </Button>
      )}
      {ok.okButtonRender ?? (
        <Button className={TrackClickClass.LOGIN_RESULT_SAVE} onClick={() => answer(ok.okClickFunc)}>
          {ok.okText ?? i18n.get('Common_Confirm_Action')}
        </Button>
      )}
    </footer>
  )
  return (
    <section className={classNames(styles.panel, className)} style={style}>
      <SquareIconButton
        icon="base-close"
        aria-label={i18n.get('Common_Close_Action')}
        className={styles.close}
        style={closeButtonStyle}
        onClick={onClose}
      />
      {renderHeader ?? header}
      {content}
      {renderFooter ?? footer}
    </section>
  )
}
