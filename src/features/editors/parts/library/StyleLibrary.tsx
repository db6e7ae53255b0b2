/*
 * Joins the paged grid of styles with the detail panel and writes the chosen style into the form.
 * Looking and choosing are kept apart: a press on a cover or an arrow key sets shownId in the
 * details, while a choice goes through onChange into the item, from which the marks on the cards
 * are read back. The state comes from outside and is shared by grid, menus and panel, so they
 * agree on filters and on the style looked at. Arrow keys are heard on the whole document and work
 * by the cards on the page, not by the loaded list.
 */
import { useEffect, useEffectEvent, useRef } from 'react'
import { useStore } from 'zustand'
import { changeItem } from '#/domain/forms/model/changeItems'
import { type FormItem, type FormItemOf, findItem, itemsOf } from '#/domain/forms/model/FormItem'
import { toStyleOption } from '#/domain/forms/model/toStyleOption'
import type { Style } from '#/foundation/api/records/forms'
import { WordArtTextStyle } from '#/foundation/config/formConstants'
import { i18n } from '#/foundation/i18n/i18n'
import { Tag } from '#/ui-kit/feedback/Tag'
import { ChoiceMenu } from '#/wide-kit/ChoiceMenu'
import type { ItemsProps } from '../ItemProps'
import { FAVORITES_TAB, RECENT_TAB } from './createLibrary'
import { STYLE_SORTS, type StyleLibraryState } from './createStyleLibrary'
import { LibraryFrame } from './LibraryFrame'
import { StyleCard } from './StyleCard'
import { StyleDetailPanel } from './StyleDetailPanel'
import styles from './StyleLibrary.module.css'
import { StyleSkeleton } from './StyleSkeleton'

/**
 * The value is what library.filter gets as sdVersion. The first choice has no tag, which is why
 * the menu below checks for one before it builds the badge.
 */
const FAMILY_CHOICES = [
  { value: '', text: 'FormV2_Style_All_Type' },
  {
    value: 'qwen-image',
    text: 'FormV2_Style_Type4',
    about: 'FormV2_Style_Type4_Describe',
    tag: 'Common_New_Tag',
  },
  {
    value: 'flux.1dev',
    text: 'FormV2_Style_Type3',
    about: 'FormV2_Style_Type3_Describe',
    tag: 'LabelPopup_SortBy_Hot',
  },
] as const

/**
 * Offered only where isSorted is true.
 */
const SORT_CHOICES = [
  { value: STYLE_SORTS.newest, text: 'App_New_Filter' },
  { value: STYLE_SORTS.popular, text: 'App_Popular_Filter' },
] as const

/** Some things that a form may hold don't go with the second generation. */
const allowsXl = (items: FormItem[]) =>
  !itemsOf(items, 'cnet').some(({ cnet }) => cnet.xlDisabled) &&
  findItem(items, 'wordArt')?.artType !== WordArtTextStyle.hiddenWord

interface StyleLibraryProps extends ItemsProps {
  item: FormItemOf<'style'>
  state: StyleLibraryState
}

/** All styles, and beside them the one that is looked at more closely. A press on "Choose" gives it to the app. */
export function StyleLibrary({ item, items, onChange, state }: StyleLibraryProps) {
  const { library, details, show } = state
  const { labelId, filters } = useStore(library)
  // Picks the id alone, so details that arrive for a style redraw the panel but not the whole
  // grid.
  const shownId = useStore(details, ({ shownId }) => shownId)
  const gridRef = useRef<HTMLDivElement>(null)
  // Read from the form and not from the library, so the marks follow changes made elsewhere.
  const chosenIds = item.styles.map(({ styleId }) => styleId)
  // The sort menu is hidden in the recent and favorites tabs. The one for families stays in all of
  // them.
  const isSorted = labelId !== RECENT_TAB && labelId !== FAVORITES_TAB

  // Replaces whatever was chosen. The id is written in selectId and ids, and the option in styles;
  // the three have to change together, for the cards are marked by styles.
  function choose(style: Style) {
    const option = toStyleOption(style)
    // Works on the items as they are when the change is made, not on those of the last render.
    onChange(present =>
      changeItem(present, { id: item.id, selectId: style.id, ids: [style.id], styles: [option] }),
    )
  }

  /** Arrows walk from card to card, and the panel follows. Fields, tabs and menus have arrows of their own. */
  const walk = useEffectEvent((event: KeyboardEvent) => {
    // Null while no grid is drawn, for instance with the skeleton, and then the keys are left
    // alone.
    const grid = gridRef.current
    const isElsewhere = (event.target as Element).closest('input, [role="tab"], [role="menu"]')
    // A held key moves one card and no further, so it doesn't ask for the details of a whole row
    // of styles.
    if (!grid || isElsewhere || event.repeat) return
    // Taken from the page, so styles that were filtered out or have no cover aren't counted as
    // steps.
    const cards = [...grid.querySelectorAll<HTMLElement>('[data-style-id]')]
    const topOf = (card: HTMLElement) => card.getBoundingClientRect().top
    // The number of columns depends on the width, so it is measured: cards as high up as the first
    // one make up the first row. With four of them, down leads from index 1 to index 5.
    const columns = cards.filter(card => topOf(card) === topOf(cards[0])).length
    // In a right-to-left layout the next card lies to the left, so left and right change places.
    const forward = getComputedStyle(grid).direction === 'rtl' ? -1 : 1
    const steps: Partial<Record<string, number>> = {
      ...{ ArrowRight: forward, ArrowLeft: -forward },
      ...{ ArrowDown: columns, ArrowUp: -columns },
    }
    const step = steps[event.key]
    // Other keys end here with their usual effect untouched.
    if (!step) return
    // Keeps the arrow from scrolling as well, even at the edge of the grid, where there is no card
    // to go to.
    event.preventDefault()
    const index = cards.findIndex(card => card.dataset.styleId === shownId)
    // If the shown style has no card here, any arrow starts at the first one. Past either end
    // there is no target and nothing moves: with ten cards, down from index 8 in four columns
    // would be 12.
    const target = cards[index === -1 ? 0 : index + step]
    if (!target?.dataset.styleId) return
    void show(target.dataset.styleId)
    // Focus goes along, so Tab leads on from this card to its button for choosing.
    target.focus()
    // Moves the scroller only if the card isn't fully in view, and then no further than needed.
    target.scrollIntoView({ block: 'nearest' })
  })
  // The document listens because the focus may be outside the grid. One listener for the whole
  // life is enough: walk is an effect event, so it sees the latest shownId and show without being
  // a dependency.
  useEffect(() => {
    document.addEventListener('keydown', walk)
    return () => document.removeEventListener('keydown', walk)
  }, [])

  // Styles of SDXL are taken out after loading if the form holds something that rules them out, so
  // a page can show fewer cards than it brought.
  return (
    <div className={styles.panel}>
      <LibraryFrame
        library={library}
        hasFavorites
        filters={
          <>
            <ChoiceMenu
              position="br"
              choices={FAMILY_CHOICES.map(({ ...choice }) => ({
                ...choice,
                end: 'tag' in choice && <Tag>{i18n.get(choice.tag)}</Tag>,
              }))}
              value={filters.sdVersion}
              onChoose={sdVersion => library.filter({ sdVersion })}
            />
            {isSorted && (
              <ChoiceMenu
                position="br"
                choices={SORT_CHOICES}
                value={filters.sortType}
                onChoose={sortType => library.filter({ sortType })}
              />
            )}
          </>
        }
        skeleton={<StyleSkeleton />}
      >
        {found => (
          <div ref={gridRef} className={styles.grid}>
            {found
              .filter(({ sdVersion }) => sdVersion !== 'SDXL' || allowsXl(items))
              .map(style => (
                <StyleCard
                  key={style.id}
                  style={style}
                  isShown={style.id === shownId}
                  isChosen={chosenIds.includes(style.id)}
                  onShow={() => void show(style.id)}
                  onChoose={() => choose(style)}
                />
              ))}
          </div>
        )}
      </LibraryFrame>
      <StyleDetailPanel state={state} />
    </div>
  )
}
