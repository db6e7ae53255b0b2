/*
 * Shows ready-made canvas templates as a shelf of labels, a menu of shapes and a masonry wall of
 * cards. The gallery makes one store per mount, opens it and hands it to the wall, so both read
 * the same label, size and list. A choice goes into the store, which restarts its paged list, and
 * the wall then shows cards, a skeleton, a failure or an empty state. Using a card fetches that
 * template by its id, passes the content to `use` and closes the popup. If that fails, the error
 * is logged and shown in a toast, and the gallery stays open.
 */
import { useEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { ListEnd } from '#/domain/apps/lists/ListEnd'
import { CANVAS_SIZES } from '#/domain/canvases/model/canvasSizes'
import { canvasTemplateApi } from '#/foundation/api/canvasTemplateApi'
import { dataOf } from '#/foundation/api/dataOf'
import type { CanvasTemplate } from '#/foundation/api/records/workflows'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { templatedAssetUrl } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { errorText } from '#/foundation/net/errorText'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { popStack } from '#/navigation/popupStack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { DropdownMenu } from '#/ui-kit/controls/DropdownMenu'
import { SquareIconButton } from '#/ui-kit/controls/SquareIconButton'
import { Tooltip } from '#/ui-kit/controls/Tooltip'
import { EmptyState } from '#/ui-kit/feedback/EmptyState'
import { LoadFailure } from '#/ui-kit/feedback/LoadFailure'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { MasonryGrid } from '#/ui-kit/lists/MasonryGrid'
import { ALL_TEMPLATES, createTemplateList, FAVORITES } from './createTemplateList'
import styles from './TemplateGallery.module.css'

interface TemplateGalleryProps {
  /** Lays the content of a template on the canvas. */
  use: (content?: string) => void
}

const GAP_PX = 24
/**
 * Once the distance that the grid reports falls below this, the next page is requested. After a
 * failed page, scrolling no longer asks, since each further scroll would repeat the request; the
 * retry buttons do it instead.
 */
const LOAD_AT_PX = 1000
/**
 * Widths in pixels, each of which adds one column. They must be the widths at which a column is
 * gained, not the widths of columns.
 */
const COLUMN_STEPS = [544, 796, 1048, 1300]
/**
 * Size id, text and icon of each shape. The ids do not follow the order of the menu: 3 is 1:2 and
 * 2 is 3:4. The 0 for all sizes has no row here, because it is no shape of a template and gets its
 * own entry in the menu.
 */
const SIZES: [CanvasTemplate['size'], string, IconName][] = [
  [1, '1:1', 'size-1by1'],
  [3, '1:2', 'size-1by2'],
  [5, '2:1', 'size-2by1'],
  [2, '3:4', 'size-3by4'],
  [4, '4:3', 'size-4by3'],
]

const close = () => void popStack(PopupId.CanvasTemplates)
/**
 * Counts the steps that the width has reached, on top of a first column. At 800 px the steps 544
 * and 796 are reached, so there are 3 columns; below 544 there is 1, and from 1300 on there are 5.
 */
const columnsOf = (width: number) => 1 + COLUMN_STEPS.filter(step => width >= step).length

/** Ready-made layouts, by what they are for and by their shape. */
export function TemplateGallery({ use }: TemplateGalleryProps) {
  // The factory is passed, not called, so React keeps its first result through later renders. A
  // new mount gets a new store and starts again with all templates.
  const [store] = useState(createTemplateList)
  const { labels, labelId, size, choose, open } = useStore(store)
  // `open` is made together with the store and is not replaced by later changes of state, so a
  // rerender does not load again.
  useEffect(() => open(), [open])

  const fixed = [
    { id: FAVORITES, name: i18n.get('Workflow_Templates_My_Favorite'), icon: 'base-star' },
    { id: ALL_TEMPLATES, name: i18n.get('Workflow_Templates_All'), icon: 'base-apps' },
  ] as const
  // The heading can name a fixed entry or one of the server's labels. If the id is in neither,
  // `shown` is undefined and the heading stays empty.
  const shown = [...fixed, ...labels].find(({ id }) => id === labelId)
  // Size 0 matches no row, so the button falls back to the general word for sizes; size 5 makes it
  // read 2:1.
  const sizeText = SIZES.find(([id]) => id === size)?.[1] ?? i18n.get('Workflow_Templates_Sizes')

  return (
    <div className={styles.gallery}>
      <nav className={styles.shelf}>
        {fixed.map(({ id, name, icon }) => (
          <button
            key={id}
            type="button"
            aria-pressed={id === labelId}
            onClick={() => choose({ labelId: id })}
          >
            <SvgIcon icon={icon} size={18} />
            {name}
          </button>
        ))}
        {labels.length > 0 && <small>{i18n.get('Workflow_Templates_Category')}</small>}
        {labels.map(({ id, name }) => (
          <button
            key={id}
            type="button"
            aria-pressed={id === labelId}
            onClick={() => choose({ labelId: id })}
          >
            {name}
          </button>
        ))}
      </nav>
      <div className={styles.hall}>
        <header>
          <SquareIconButton
            icon="base-close"
            aria-label={i18n.get('Common_Close_Action')}
            borderRadius={10}
            className={styles.close}
            onClick={close}
          />
          <h2>{shown?.name}</h2>
          <DropdownMenu
            position="br"
            entries={[
              {
                key: '0',
                title: i18n.get('Workflow_Templates_Sizes'),
                isActive: size === 0,
                onSelect: () => choose({ size: 0 }),
              },
              ...SIZES.map(([id, title, icon]) => ({
                key: String(id),
                title,
                icon,
                isActive: id === size,
                onSelect: () => choose({ size: id }),
              })),
            ]}
          >
            <button type="button" className={styles.sizes}>
              {sizeText}
              <SvgIcon icon="base-arrowDonw" size={16} />
            </button>
          </DropdownMenu>
        </header>
        <TemplateWall key={`${labelId} ${size}`} store={store} use={use} />
      </div>
    </div>
  )
}

/**
 * The gallery keys this wall by label and size, so going from `ALL_TEMPLATES 0` to `ALL_TEMPLATES
 * 5` mounts a new one with a fresh scroll position, while the store lives on. An empty list that
 * still has more counts as waiting, so the empty state appears only once the list has ended
 * without a failure. A failure with cards already there is left to `ListEnd`.
 */
function TemplateWall({
  store,
  use,
}: TemplateGalleryProps & { store: ReturnType<typeof createTemplateList> }) {
  // The outer div is what scrolls. The grid gets the same ref, so it can follow a scroll container
  // that it does not render itself.
  const scrollRef = useRef<HTMLDivElement>(null)
  const { labelId, list, loadMore, star } = useStore(store)
  const { items, hasMore, isLoading, isFailed } = list

  // Fetching, unpacking and `use` share one try, so an error in any of them is reported here and
  // does not reach the card, which waits for this promise to end its spinner.
  async function lay({ id }: CanvasTemplate): Promise<void> {
    try {
      use(dataOf(await canvasTemplateApi.getTemplate(id)).content)
      // Reached only after `use` has returned, so a failed template leaves the gallery open for
      // another choice.
      close()
    } catch (error) {
      logger.error(LogCategory.APP_BUILD_FLOW, 'A canvas template could not be used', error)
      Toast.error(errorText(error))
    }
  }

  return (
    <div ref={scrollRef} className={styles.wall}>
      {items.length > 0 && (
        <MasonryGrid
          data={items}
          columns={columnsOf}
          gap={GAP_PX}
          scrollRef={scrollRef}
          onScroll={distance => distance < LOAD_AT_PX && !isFailed && void loadMore()}
          renderer={(template, _, width) => (
            <TemplateCard
              template={template}
              width={width}
              onUse={() => lay(template)}
              onStar={() => star(template)}
            />
          )}
        />
      )}
      {items.length > 0 && <ListEnd {...list} onRetry={() => void loadMore()} />}
      {!items.length && isFailed && <LoadFailure onRetry={() => void loadMore()} />}
      {!items.length && !isFailed && (isLoading || hasMore) && <WallSkeleton />}
      {!items.length && !isFailed && !isLoading && !hasMore && (
        <EmptyState
          type="Image"
          imageSize={114}
          contain={i18n.get(labelId === FAVORITES ? 'Discover_Likes_Empty_Title' : 'Template_None')}
          hasButton={false}
        />
      )}
    </div>
  )
}

interface TemplateCardProps {
  template: CanvasTemplate
  /**
   * The width that the grid gives to the card. It picks a fitting image; the height comes from the
   * aspect ratio.
   */
  width: number
  /**
   * Has to settle in either case, because the button shows its spinner until then.
   */
  onUse: () => Promise<void>
  onStar: () => void
}

function TemplateCard({ template, width, onUse, onStar }: TemplateCardProps) {
  const { name, coverImage, size, isFavored } = template
  const [isComing, setIsComing] = useState(false)
  // A size without an entry takes the shape of size 1. The picture box gets its ratio from here
  // and not from the image, so the card keeps its height while the image loads.
  const { w, h } = CANVAS_SIZES[size] ?? CANVAS_SIZES[1]
  // Names what a press will do, not the present state, which `aria-pressed` tells.
  const starText = i18n.get(
    isFavored ? 'Workflow_Templates_Star_Unfavorite' : 'Workflow_Templates_Star_Favorite',
  )
  return (
    <article className={styles.card}>
      <div className={styles.picture} style={{ aspectRatio: w / h }}>
        <img src={fittingImageUrl(templatedAssetUrl('flowCanvas', coverImage), width)} alt="" />
        <div className={classNames(styles.tools, (isComing || isFavored) && styles.lit)}>
          <Button
            size="small"
            loading={isComing}
            className={styles.use}
            aria-label={`${i18n.get('Workflow_Templates_Use')}: ${name}`}
            onClick={async () => {
              // Set for the whole time of the request, which also keeps the tools lit. `onUse`
              // deals with its own failures, so the reset below is reached after those too and the
              // button can be pressed again.
              setIsComing(true)
              await onUse()
              setIsComing(false)
            }}
          >
            {i18n.get('Workflow_Templates_Use')}
          </Button>
          <Tooltip content={starText}>
            <button
              type="button"
              aria-label={starText}
              aria-pressed={isFavored}
              className={styles.star}
              onClick={onStar}
            >
              <SvgIcon icon={isFavored ? 'base-star-fill' : 'base-star'} size={18} />
            </button>
          </Tooltip>
        </div>
      </div>
      <p>{name}</p>
    </article>
  )
}

/**
 * Width divided by height of each placeholder. The values echo the real shapes: 0.75 is 3:4, 1.33
 * is about 4:3 and 0.5 is 1:2.
 */
const WAITING = [1, 0.75, 1.33, 0.5, 1, 1.33, 0.75, 1]

function WallSkeleton() {
  return (
    <div className={styles.waiting}>
      {WAITING.map((ratio, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they only stand for what comes
        <span key={index} style={{ aspectRatio: ratio }} />
      ))}
    </div>
  )
}
