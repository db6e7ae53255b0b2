import {
  type FocusEvent,
  type FormEvent,
  type KeyboardEvent,
  useRef,
  useState,
  useSyncExternalStore,
} from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { PopupId } from '#/foundation/popupIds'
import { getUrlParam } from '#/foundation/util/urlQuery'
import { onAddressChange } from '#/navigation/history/historySync'
import { readAddress } from '#/navigation/readAddress'
import { classNames } from '#/ui-kit/classNames'
import { usePressOutside } from '#/ui-kit/hooks/usePressOutside'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import search from '#/wide-kit/searchField.module.css'
import type { SearchMethod } from '../useSearchPage'
import styles from './NavSearchBox.module.css'

const MAX_LENGTH = 200

const SearchDropdown = createLazyComponent(async () => ({
  default: (await import('./SearchDropdown')).SearchDropdown,
}))

const loadSearch = () => import('./startSearch')
// Whoever searches without a connection finds out on the page of results.
firstScreenShown()
  .then(loadSearch)
  .catch(() => {})

/** What the page that shows was searched for. */
function readKeyword(): string {
  const { href } = window.location
  return readAddress(href)?.id === PopupId.SearchWrapper ? (getUrlParam('keyword', href) ?? '') : ''
}

/** The field in the bar. What others search for, and what one has searched for oneself, opens with it. */
export function NavSearchBox() {
  const boxRef = useRef<HTMLElement>(null)
  const inputRef = useRef<HTMLInputElement>(null)
  const shown = useSyncExternalStore(onAddressChange, readKeyword)
  const [{ text, page }, setTyped] = useState({ text: shown, page: shown })
  const [isOpen, setIsOpen] = useState(false)
  // Back and links lead to pages with another word, or with none.
  if (page !== shown) setTyped({ text: shown, page: shown })

  usePressOutside(boxRef, isOpen, () => setIsOpen(false))

  async function start(keyword: string, method: SearchMethod) {
    const { startSearch } = await loadSearch()
    if (!startSearch(keyword, method, shown)) return
    setTyped(typed => ({ ...typed, text: keyword }))
    setIsOpen(false)
    inputRef.current?.blur()
  }

  function submit(event: FormEvent) {
    event.preventDefault()
    const { current: input } = inputRef
    if (input?.checkVisibility()) {
      void start(text, 'input')
      return
    }
    // In a narrow window the field takes the bar once it is needed.
    setIsOpen(true)
    requestAnimationFrame(() => input?.focus())
  }

  function handleKey(event: KeyboardEvent) {
    // This one ends a word that is being composed.
    const isComposing = event.nativeEvent.isComposing || event.keyCode === 229
    if (event.key === 'Enter' && isComposing) event.preventDefault()
    if (event.key !== 'Escape' || !isOpen) return
    event.preventDefault()
    setIsOpen(false)
  }

  function closeWhenLeft({ currentTarget, relatedTarget }: FocusEvent) {
    // Without a target, what had the focus has gone, or the window is left.
    if (relatedTarget && !currentTarget.contains(relatedTarget)) setIsOpen(false)
  }

  return (
    <search
      ref={boxRef}
      className={styles.box}
      data-open={isOpen || undefined}
      onKeyDown={handleKey}
      onBlur={closeWhenLeft}
    >
      <form onSubmit={submit} className={classNames(search.frame, styles.find)}>
        <button type="submit" className={styles.seek} aria-label={i18n.get('Search_Search_Text_Button')}>
          <SvgIcon icon="base-search" size={20} />
        </button>
        <input
          ref={inputRef}
          type="search"
          enterKeyHint="search"
          autoComplete="off"
          value={text}
          maxLength={MAX_LENGTH}
          aria-label={i18n.get('Search_Searchbox_Placeholder')}
          placeholder={i18n.get('Search_Searchbox_Placeholder')}
          className={classNames(search.field, styles.field)}
          onChange={event => setTyped({ text: event.target.value, page })}
          onFocus={() => setIsOpen(true)}
          onClick={() => setIsOpen(true)}
        />
      </form>
      {isOpen && <SearchDropdown onSearch={start} />}
    </search>
  )
}
