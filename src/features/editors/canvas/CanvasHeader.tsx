/*
 * Draws the bar above a canvas, with its title, publishing, templates, whole window and close. All
 * it keeps itself is whether publishing is under way; the rest comes in as props and goes back
 * through callbacks. A new title is sent as 'lasting', so undoing work on the canvas does not
 * bring the old one back.
 */
import { useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { EditableTitle } from '../parts/EditableTitle'
import type { CanvasContent, ChangeCanvas } from './CanvasContent'
import styles from './CanvasHeader.module.css'
import { publishTemplate } from './templates/publishTemplate'

/**
 * CanvasEditor spreads all its props into the header, so a name added here must mean the same
 * there.
 */
interface CanvasHeaderProps {
  content: CanvasContent
  change: ChangeCanvas
  onTemplates: () => void
  isWhole: boolean
  onWholeChange: (isWhole: boolean) => void
  onClose: () => void
}

export function CanvasHeader(props: CanvasHeaderProps) {
  const { content, change, onTemplates, isWhole, onWholeChange, onClose } = props
  // As long as the user's `whiteType` is missing, the button is not shown at all.
  const canPublish = useUserStore(({ userState }) => userState.whiteType?.includes(80) ?? false)
  const [isPublishing, setIsPublishing] = useState(false)
  // Names what a press will do, not the present state, and serves both as tooltip and as label for
  // screen readers.
  const wholeText = i18n.get(isWhole ? 'Common_FullScreen_Leave_Action' : 'Common_FullScreen_Enter_Action')

  // Publishes the content as it was when the button was pressed; edits made meanwhile do not go
  // along.
  async function publish() {
    setIsPublishing(true)
    await publishTemplate(content)
    setIsPublishing(false)
  }

  return (
    <header className={styles.header}>
      <SvgIcon icon="node-canvas" size={24} />
      <span className={styles.name}>
        <EditableTitle
          title={content.title}
          className={styles.title}
          onChange={title => change(() => ({ title }), 'lasting')}
        />
        <SvgIcon icon="base-edit" size={16} className={styles.pen} />
      </span>
      <div className={styles.end}>
        {canPublish && (
          <Button size="small" loading={isPublishing} onClick={publish}>
            {i18n.get('Workflow_Templates_Publish_Action')}
          </Button>
        )}
        <Button size="small" type="secondary" onClick={onTemplates}>
          {i18n.get('Workflow_Templates')}
        </Button>
        <Tooltip content={wholeText} position="bottom">
          <SquareIconButton
            icon={isWhole ? 'base-offScreen' : 'base-fullScreen'}
            aria-label={wholeText}
            borderRadius={10}
            onClick={() => onWholeChange(!isWhole)}
          />
        </Tooltip>
        <SquareIconButton
          icon="base-close"
          aria-label={i18n.get('Common_Close_Action')}
          borderRadius={10}
          onClick={onClose}
        />
      </div>
    </header>
  )
}
