/*
 * Lets the user choose what feeds a picture or a text: their own content or an output of another
 * node. The same card adds a new element when it gets none and changes the source of the one it
 * gets. Choosing a node goes out through `onLink`; the entry for own content runs `takeOwn`, which
 * ends in `onAddText`, `onReplace` or `onPicture`. The card changes nothing itself, and what it
 * marks as present comes from `links`.
 */
import type { CanvasSize } from '#/domain/canvases/model/Drawing'
import { ElementName } from '#/domain/canvases/model/Drawing'
import { createPictureElement, createPictureInstead } from '#/domain/canvases/model/pictures'
import { createTextInstead } from '#/domain/canvases/model/texts'
import { colorOf } from '#/domain/forms/model/flowColors'
import type { PortEntry } from '#/domain/workflows/model/buildRelationMaps'
import { PortType } from '#/domain/workflows/model/nodeTypes'
import type { CanvasNode } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { pickFile } from '#/foundation/media/pickFile'
import { classNames } from '#/ui-kit/classNames'
import { ACCEPTED_MIME_TYPES } from '#/ui-kit/controls/acceptedMimeTypes'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { HoverCard } from '#/wide-kit/HoverCard'
import styles from './bar.module.css'
import { ToolButton } from './ToolButton'

type Kind = 'image' | 'text'

export interface SourceChoices {
  /** What other nodes can give. */
  sources: PortEntry[]
  /** What they do give, by element. */
  links: Map<string, PortEntry>
  /** Whether there is room for one more of what they give. */
  hasRoom: (type: PortEntry['type']) => boolean
  onAddText: () => void
  onLink: (source: PortEntry, elementId?: string) => void
  /** A picture of the user's, for a new element or for one that is there. */
  onPicture: (file: File, place: { id: string; element?: CanvasNode; insteadOf?: string }) => void
  /** Puts another element in place of one. */
  onReplace: (id: string, element: CanvasNode) => void
}

interface SourceCardProps extends SourceChoices {
  kind: Kind
  size: CanvasSize
  /** Without one, something new is added. */
  element?: CanvasNode
}

const TYPES = { image: PortType.Image, text: PortType.Text } as const

/** Where a picture or a text comes from: from here, or from another node. */
export function SourceCard(props: SourceCardProps) {
  const { kind, element, sources, links, hasRoom, onLink } = props
  const type = TYPES[kind]
  const options = sources.filter(source => source.type === type)
  // Undefined for a new element, and handed to `onLink` like that.
  const id = element && String(element.attrs.id)
  // May be missing even for a linked element, so `isLink` goes by the element's name instead.
  const present = id === undefined ? undefined : links.get(id)
  const isLink = element?.attrs.name === ElementName.LinkImage || element?.attrs.name === ElementName.LinkText
  // An element that is already linked can change its source when the limit is reached, as `isLink`
  // skips the question of room. New elements and those with own content need room for one more.
  const isFull = !isLink && !hasRoom(type)
  // Missing only for a text that has its own words already, where it would change nothing. An own
  // picture keeps the entry, since another file can be picked for it.
  const hasOwn = kind === 'image' || !element || isLink
  const own = i18n.get(
    kind === 'image' ? 'Workflow_NodeDetail_Image_Local' : 'Workflow_NodeDetail_Text_PlainText',
  )
  const label = element
    ? i18n.get('Workflow_NodeDetail_Canvas_Source')
    : i18n.get(kind === 'image' ? 'FormV2_Image_Name' : 'TextStyle_Title')
  // The title of the source if it is known, the general label for a link whose source isn't, and
  // otherwise the words for own content.
  const chosen = present?.title ?? (isLink ? label : sourceText(kind))

  // A text that is written here, with nobody else to write it.
  const isAlone = !hasOwn && !options.length
  // An existing element shows its source on the button; for a new one there is just an icon.
  const face = element ? (
    <button type="button" disabled={isAlone} className={styles.choice} aria-label={`${label}: ${chosen}`}>
      {present && <SourceMark source={present} />}
      <span>{chosen}</span>
      <SvgIcon icon="base-arrowDonw" size={14} />
    </button>
  ) : (
    <ToolButton icon={kind === 'image' ? 'canvas-addImage' : 'canvas-addText'} label={label} hasTip={false} />
  )
  // There is nothing to choose between, so the disabled button stands without a card.
  if (isAlone) return face

  return (
    <HoverCard
      isOnlyTrigger
      label={label}
      position="bl"
      offset={6}
      card={close => (
        <div className={styles.menu}>
          {hasOwn && (
            <button
              type="button"
              className={classNames(styles.entry, styles.own)}
              onClick={() => {
                // The card closes first, before a file dialog or a change of the drawing begins.
                close()
                takeOwn(props)
              }}
            >
              <SvgIcon icon="base-plus" size={16} />
              {own}
            </button>
          )}
          {options.length > 0 && (
            <>
              {hasOwn && <hr />}
              <small>
                {isFull
                  ? i18n.get('Common_Reached_Limit_Toast')
                  : i18n.get('Workflow_NodeDetail_Image_Variant')}
              </small>
              {options.map(source => (
                <button
                  key={source.id}
                  type="button"
                  className={styles.entry}
                  disabled={isFull}
                  aria-pressed={source.id === present?.id}
                  onClick={() => {
                    close()
                    // Pressing the source that is already in use just closes the card.
                    if (source.id !== present?.id) onLink(source, id)
                  }}
                >
                  <SourceMark source={source} />
                  {source.title}
                </button>
              ))}
            </>
          )}
        </div>
      )}
    >
      {face}
    </HoverCard>
  )
}

const sourceText = (kind: Kind) =>
  i18n.get(kind === 'image' ? 'Workflow_NodeDetail_Image_Own' : 'Workflow_NodeDetail_Text_PlainText')

/**
 * Text is settled at once, while a picture has to wait for a file.
 */
function takeOwn({ kind, element, size, onAddText, onPicture, onReplace }: SourceCardProps): void {
  const id = element && String(element.attrs.id)
  if (kind === 'text') {
    // A linked text gives way to one made from it by `createTextInstead`; without an element a new
    // text is added.
    if (element && id) onReplace(id, createTextInstead(element))
    else onAddText()
    return
  }
  // The rest runs only with a file in hand, and works with the element as it was when the entry
  // was pressed.
  pickFile(ACCEPTED_MIME_TYPES.image, file => {
    // An own picture stays the same element, so its id is enough for it to receive the file.
    if (element?.attrs.name === ElementName.Image && id) {
      onPicture(file, { id })
      return
    }
    const picture = element ? createPictureInstead(element) : createPictureElement(size)
    // The new element goes along with the file under its own id. `insteadOf` names the linked
    // picture that it replaces, and is undefined when the picture is simply added.
    onPicture(file, { id: String(picture.attrs.id), element: picture, insteadOf: id })
  })
}

/** In the colour of the line that it comes by. */
function SourceMark({ source: { type, color } }: { source: PortEntry }) {
  return (
    <span className={styles.sort} style={{ color: colorOf(color, 'dark'), background: colorOf(color) }}>
      <SvgIcon icon={type === PortType.Text ? 'base-text' : 'base-image'} size={12} />
    </span>
  )
}
