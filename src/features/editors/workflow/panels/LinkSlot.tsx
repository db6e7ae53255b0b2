import { type CSSProperties, useState } from 'react'
import { colorOf } from '#/domain/forms/model/flowColors'
import type { PortEntry } from '#/domain/workflows/model/buildRelationMaps'
import { i18n } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { DropdownMenu, type MenuEntry } from '#/ui-kit/controls/DropdownMenu'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PortChip } from '../board/PortChip'
import styles from './LinkSlot.module.css'

const TYPES = 'image/jpeg,image/png,image/webp'

interface LinkSlotProps {
  /** What it is for, as long as it is free. */
  title: string
  /** The output of another node that feeds it. */
  link?: PortEntry
  offered: PortEntry[]
  onLink: (source: PortEntry) => void
  onUnlink?: () => void
  /** A picture of the creator's own. */
  picture?: string
  /** Takes such a picture; without it, other nodes alone can fill the place. */
  upload?: (file: File) => Promise<unknown>
  onRemovePicture?: () => void
  className?: string
}

/** A place for what another node gives, or for a picture of one's own. */
export function LinkSlot(props: LinkSlotProps) {
  const { title, link, offered, onLink, onUnlink, picture, upload, onRemovePicture, className } = props
  const [coming, setComing] = useState<string>()
  const [field, setField] = useState<HTMLInputElement | null>(null)
  const shown = coming ?? picture
  const removal = link ? onUnlink : picture ? onRemovePicture : undefined

  async function take(file?: File) {
    if (!file || !upload) return
    const address = URL.createObjectURL(file)
    setComing(address)
    await upload(file)
    setComing(undefined)
    URL.revokeObjectURL(address)
  }

  const entries: MenuEntry[] = [
    ...(upload
      ? [
          {
            key: 'own',
            title: i18n.get('Workflow_NodeDetail_Image_Local'),
            icon: 'base-upload' as const,
            onSelect: () => field?.click(),
          },
        ]
      : []),
    ...offered.map(source => ({
      key: source.id,
      title: source.title,
      icon: <PortChip type={source.type} color={source.color} />,
      isActive: source.id === link?.id,
      onSelect: () => onLink(source),
    })),
  ]

  const content = (
    <button
      type="button"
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
      {removal && !coming && (
        <button
          type="button"
          className={styles.remove}
          aria-label={`${i18n.get(link ? 'Workflow_Flow_Disconnect_Action' : 'Common_Delete_Action')}: ${title}`}
          onClick={removal}
        >
          <SvgIcon icon="base-close" size={12} />
        </button>
      )}
      {upload && (
        <input
          ref={setField}
          type="file"
          accept={TYPES}
          hidden
          onChange={({ target }) => {
            void take(target.files?.[0])
            target.value = ''
          }}
        />
      )}
    </div>
  )
}
