import type { CSSProperties, ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import type { TitleChange } from '../model/changeItems'
import { AutoWidthTitleInput } from './AutoWidthTitleInput'
import { useAppFormContext } from './appFormContext'
import styles from './FormItemCard.module.css'

interface FormItemCardProps {
  title: string
  children: ReactNode
  /** Whose title it is: where an app is built, one writes it in its place. */
  titleOf?: Omit<TitleChange, 'title'>
  /** What can be done with the input, at the end of its title. */
  action?: ReactNode
  /** A run was refused because this input is empty. */
  isMissing?: boolean
  className?: string
  style?: CSSProperties
  titleClassName?: string
  bodyClassName?: string
}

/** One input of a form with its name. */
export function FormItemCard({
  title,
  children,
  titleOf,
  action,
  isMissing = false,
  className,
  style,
  titleClassName,
  bodyClassName,
}: FormItemCardProps) {
  const rename = useAppFormContext()?.rename
  return (
    <section
      // Each input has buttons of the same names.
      aria-label={title || undefined}
      className={className}
      style={style}
      data-missing={isMissing || undefined}
    >
      {(title || action || isMissing) && (
        <header className={styles.header}>
          {rename && titleOf && title ? (
            <AutoWidthTitleInput
              className={titleClassName}
              defaultValue={title}
              maxWidth="100%"
              onChange={changed => rename({ id: titleOf.id, inputId: titleOf.inputId, title: changed })}
            />
          ) : (
            <h2 className={classNames(styles.title, titleClassName)}>
              <bdi>{title}</bdi>
            </h2>
          )}
          {action}
          {isMissing && (
            <span className={styles.missing} role="alert">
              {i18n.get('AppDetails_Form_Missing_Tips')}
            </span>
          )}
        </header>
      )}
      <div className={bodyClassName}>{children}</div>
    </section>
  )
}
