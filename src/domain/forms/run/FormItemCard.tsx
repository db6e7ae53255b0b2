import type { CSSProperties, ReactNode } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { AutoWidthTitleInput } from './AutoWidthTitleInput'
import styles from './FormItemCard.module.css'

interface FormItemCardProps {
  title: string
  children: ReactNode
  /** Given where the title can be edited. A blank title is not passed on. */
  onEditorChange?: (title: string) => void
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
  onEditorChange,
  action,
  isMissing = false,
  className,
  style,
  titleClassName,
  bodyClassName,
}: FormItemCardProps) {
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
          {onEditorChange ? (
            <AutoWidthTitleInput
              className={titleClassName}
              defaultValue={title}
              maxWidth="calc(100% - 20px)"
              onBlur={({ target }) => target.value.trim() && onEditorChange(target.value)}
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
