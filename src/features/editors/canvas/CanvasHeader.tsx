import { type KeyboardEvent, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { CanvasContent, ChangeCanvas } from './CanvasContent'
import styles from './CanvasHeader.module.css'
import { openTemplates } from './templates/openTemplates'
import { publishTemplate } from './templates/publishTemplate'

interface CanvasHeaderProps {
  content: CanvasContent
  change: ChangeCanvas
  isWhole: boolean
  onWholeChange: (isWhole: boolean) => void
  onClose: () => void
}

export function CanvasHeader({ content, change, isWhole, onWholeChange, onClose }: CanvasHeaderProps) {
  const canPublish = useUserStore(({ userState }) => userState.whiteType?.includes(80) ?? false)
  const [isPublishing, setIsPublishing] = useState(false)
  const wholeText = i18n.get(isWhole ? 'Common_FullScreen_Leave_Action' : 'Common_FullScreen_Enter_Action')

  async function publish() {
    setIsPublishing(true)
    await publishTemplate(content)
    setIsPublishing(false)
  }

  return (
    <header className={styles.header}>
      <SvgIcon icon="node-canvas" size={24} />
      <TitleField title={content.title} onRename={title => change(() => ({ title }), 'lasting')} />
      <div className={styles.end}>
        {canPublish && (
          <Button size="small" loading={isPublishing} onClick={publish}>
            {i18n.get('Workflow_Templates_Publish_Action')}
          </Button>
        )}
        <Button size="small" type="secondary" onClick={() => openTemplates(change)}>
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

/** The title as it stands there, until somebody presses it. */
function TitleField({ title, onRename }: { title: string; onRename: (title: string) => void }) {
  const [typed, setTyped] = useState<string>()

  function leave() {
    const wanted = typed?.trim()
    setTyped(undefined)
    if (wanted && wanted !== title) onRename(wanted)
  }

  function press({ key, currentTarget }: KeyboardEvent<HTMLInputElement>) {
    if (key === 'Enter') currentTarget.blur()
  }

  return (
    <label className={styles.title}>
      <span className={styles.sizer} data-text={typed ?? title}>
        <input
          value={typed ?? title}
          maxLength={50}
          aria-label={i18n.get('Build_BuildPage_EditYourTitle_Tooltip')}
          onChange={({ target }) => setTyped(target.value)}
          onBlur={leave}
          onKeyDown={press}
        />
      </span>
      <SvgIcon icon="base-edit" size={16} className={styles.pen} />
    </label>
  )
}
