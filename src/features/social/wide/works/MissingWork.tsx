/*
 * Fills a popup with an error view under a close control; the caller supplies the words and the
 * action, and the popup id goes to the close control.
 */
import type { ComponentProps } from 'react'
import type { PopupId } from '#/foundation/popupIds'
import { ErrorView } from '#/ui-kit/feedback/ErrorView'
import { ErrorViewType } from '#/ui-kit/feedback/ErrorViewType'
import { ClosePage } from '#/wide-kit/ClosePage'
import styles from './details.module.css'

/**
 * Required makes title, button text and action compulsory here, even where ErrorView leaves them
 * optional.
 */
type MissingWorkProps = { id: PopupId } & Required<
  Pick<ComponentProps<typeof ErrorView>, 'propTitle' | 'propButtonText' | 'propAction'>
>

/** In place of a work that is gone, or could not be asked for. */
export const MissingWork = ({ id, ...words }: MissingWorkProps) => (
  <div className={styles.missing}>
    <div className={styles.head}>
      <ClosePage id={id} className={styles.close} />
    </div>
    <ErrorView type={ErrorViewType.FromCode} imageSize="large" {...words} />
  </div>
)
