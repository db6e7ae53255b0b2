/*
 * Draws the search form: the way back, the field, a button that empties it and the submit button.
 * It keeps no state of its own: the text comes in as value and edits go out through onChange, so
 * the parent has to feed the new text back.
 */
import type { FormEvent, RefObject } from 'react'
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'
import { TextInput } from '#/ui-kit/controls/TextInput'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './SearchBar.module.css'
import type { SearchMethod } from './useSearchPage'

interface SearchBarProps {
  value: string
  maxLength: number
  /** Searched for while the field is empty. */
  placeholderKeyword: string
  /**
   * Owned by the parent, which takes the focus away through it, while the clear button here gives
   * it back.
   */
  inputRef: RefObject<HTMLInputElement | null>
  /** People have come here to type. */
  isTyping: boolean
  onGoBack: () => void
  onSearch: (term: string, method: SearchMethod) => void
  onChange: (text: string) => void
  onClear: () => void
}

export function SearchBar(props: SearchBarProps) {
  const { value, maxLength, placeholderKeyword, inputRef, isTyping, onGoBack, onSearch, onChange, onClear } =
    props

  // Without preventDefault the browser would submit the form itself and load the page anew. Text
  // of blanks only counts as empty and searches for the placeholder keyword instead; ' cats ' is
  // sent as typed, blanks included. The placeholder keyword may itself be '', so onSearch has to
  // cope with an empty term.
  function submit(event: FormEvent) {
    event.preventDefault()
    if (value.trim()) onSearch(value, 'input')
    else onSearch(placeholderKeyword, 'placeholder')
  }

  // The clear button vanishes together with the text, so the focus is put back into the field for
  // typing on.
  function clear() {
    onClear()
    inputRef.current?.focus()
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: <search> would need the form inside all the same.
    <form role="search" action="" className={styles.bar} onSubmit={submit}>
      <HeaderButton icon="base-arrowLeft" aria-label={i18n.get('Common_Back_Action')} onClick={onGoBack} />
      <TextInput
        type="search"
        enterKeyHint="search"
        autoComplete="off"
        autoCapitalize="none"
        autoFocus={isTyping}
        value={value}
        maxLength={maxLength}
        placeholder={placeholderKeyword || i18n.get('Search_Searchbox_Placeholder')}
        aria-label={i18n.get('Search_Searchbox_Placeholder')}
        innerInputRef={inputRef}
        className={styles.field}
        prefix={<SvgIcon icon="base-search" size={20} className={styles.icon} />}
        suffix={
          value && (
            <button
              type="button"
              className={styles.clear}
              aria-label={i18n.get('Common_Delete_Action')}
              onClick={clear}
            >
              <SvgIcon icon="base-solidDelete" size={20} />
            </button>
          )
        }
        onChange={event => onChange(event.target.value)}
      />
      <Button type="plain" submits className={styles.submit}>
        {i18n.get('Search_Search_Text_Button')}
      </Button>
    </form>
  )
}
