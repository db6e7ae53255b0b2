/*
 * Draws a row of buttons from a list of icons, texts and handlers that the caller supplies.
 */
import type { MouseEvent } from 'react'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './PictureActions.module.css'

export interface PictureAction {
  /**
   * Also serves as the React key, so two actions in one list must not share an icon.
   */
  icon: IconName
  text: string
  /**
   * Receives the click itself, so a handler can use the tapped element or its position.
   */
  onClick: (event: MouseEvent<HTMLElement>) => void
}

/** What else can be done with a finished picture, beside keeping it. */
export function PictureActions({ actions }: { actions: PictureAction[] }) {
  return (
    <div className={styles.actions}>
      {actions.map(({ icon, text, onClick }) => (
        <button key={icon} type="button" className={styles.action} onClick={onClick}>
          <SvgIcon icon={icon} size={26} />
          {text}
        </button>
      ))}
    </div>
  )
}
