import type { CSSProperties } from 'react'
import { whileComing } from '#/domain/build/whileComing'
import { useWorkflowDraft } from '#/domain/build/workflow/workflowDraft'
import { colorOf } from '#/domain/forms/model/flowColors'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import type { StoredFile } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { uploadFile } from '#/foundation/net/uploadFile'
import type { UploadKind } from '#/foundation/net/uploadTypes'
import { Toast } from '#/foundation/util/Toast'
import { classNames } from '#/ui-kit/classNames'
import { DropdownMenu, type MenuEntry } from '#/ui-kit/controls/DropdownMenu'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PortChip } from '../board/PortChip'
import { tellIsResult } from '../board/tellIsResult'
import styles from './LinkSlot.module.css'
import type { useLinks } from './useNode'

const NO_PICTURE: StoredFile = { filename: '', path: '' }

interface LinkSlotProps {
  /** What it is for, as long as it is free. */
  title: string
  /** The node's links, and which of its inputs this is. */
  links: ReturnType<typeof useLinks>
  portId: string
  /** Address of a picture of the creator's own. */
  picture?: string
  /** Takes such a picture, or an empty one in its place; without it, other nodes alone can fill the place. */
  onPicture?: (picture: StoredFile) => void
  /** How the server files it. */
  mediaType?: UploadKind
  className?: string
}

/** A place for what another node gives, or for a picture of one's own. */
export function LinkSlot(props: LinkSlotProps) {
  const { title, links, portId, picture, onPicture, mediaType, className } = props
  const draft = useWorkflowDraft()
  const link = links.find(portId)
  const coming = useWorkflowDraft(state => state.coming[portId])
  const shown = coming ?? picture

  function remove() {
    if (link) links.unlink(portId)
    else onPicture?.(NO_PICTURE)
  }

  async function bring(file: File) {
    const { id: appId } = draft.getState().app
    const address = URL.createObjectURL(file)
    await whileComing(draft, portId, address, async isAwaited => {
      const { file: stored } = await uploadFile(file, appId, { mediaType })
      // Also when the panel of another node is open by then.
      if (!stored || !isAwaited()) return
      links.unlink(portId)
      onPicture?.(stored)
    })
    URL.revokeObjectURL(address)
  }

  /** A menu without entries would be a dead button. */
  function tellWhyEmpty() {
    if (links.result) tellIsResult(links.result)
    else Toast.info(i18n.get('Workflow_NodeDetail_NoSource_Toast'))
  }

  const entries: MenuEntry[] = [
    ...(onPicture
      ? [
          {
            key: 'own',
            title: i18n.get('Workflow_NodeDetail_Image_Local'),
            icon: 'base-upload' as const,
            onSelect: () => takePhoto(file => void bring(file)),
          },
        ]
      : []),
    ...links.offered.map(source => ({
      key: source.id,
      title: source.title,
      icon: <PortChip type={source.type} color={source.color} />,
      isActive: source.id === link?.id,
      onSelect: () => links.link(portId, source),
    })),
  ]

  const isEmpty = entries.length === 0 && !coming
  const content = (
    <button
      type="button"
      onClick={isEmpty ? tellWhyEmpty : undefined}
      className={classNames(styles.place, link && styles.linked, shown && !link && styles.filled)}
      aria-label={link ? `${title}: ${link.title}` : title}
      style={{ '--light': colorOf(link?.color), '--dark': colorOf(link?.color, 'dark') } as CSSProperties}
    >
      {shown && !link ? (
        <img src={shown} alt="" />
      ) : (
        <>
          <span className={styles.sign}>
            <SvgIcon icon={link ? 'base-link' : 'base-plus'} size={16} />
          </span>
          <span dir="auto" className={styles.name}>
            {link?.title ?? title}
          </span>
        </>
      )}
      {coming && <Spinner size={20} className={styles.wait} />}
    </button>
  )
  return (
    <div className={classNames(styles.slot, className)}>
      {entries.length > 0 && !coming ? (
        <DropdownMenu position="bl" aria-label={title} entries={entries}>
          {content}
        </DropdownMenu>
      ) : (
        content
      )}
      {(link || picture) && !coming && (
        <button
          type="button"
          className={styles.remove}
          aria-label={`${i18n.get(link ? 'Workflow_Flow_Disconnect_Action' : 'Common_Delete_Action')}: ${title}`}
          onClick={remove}
        >
          <SvgIcon icon="base-close" size={12} />
        </button>
      )}
    </div>
  )
}
