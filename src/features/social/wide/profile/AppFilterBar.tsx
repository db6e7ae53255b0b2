/*
 * Turns two menus and a search box into partial changes of the filter over a person's apps. The
 * values shown come from the profile page's store and each choice goes back through
 * `changeFilter`, so the menus keep no state of their own. Only the search box does: it holds what
 * is typed until that is submitted.
 */
import { useState } from 'react'
import { usePersonalStore } from '#/features/social/profile/store/usePersonalStore'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { classNames } from '#/ui-kit/classNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { ChoiceMenu } from '#/wide-kit/ChoiceMenu'
import search from '#/wide-kit/searchField.module.css'
import styles from './AppFilterBar.module.css'
import { MOST_RUNS_FIRST, NEWEST_FIRST, RECOMMENDED, UNPUBLISHED } from './appFilter'
import { useOpenTab } from './useOpenTab'
import { useProfilePageStore } from './useProfilePageStore'

interface Choice {
  value: string
  text: TextKey
}

const STATES: Choice[] = [
  { value: '', text: 'Profile_All_State' },
  { value: RECOMMENDED, text: 'Profile_Published_Recommend' },
  { value: UNPUBLISHED, text: 'Profile_Unpublished_Filter' },
]
const SORTS: Choice[] = [
  { value: NEWEST_FIRST, text: 'App_New_Filter' },
  { value: MOST_RUNS_FIRST, text: 'App_MostRun_Filter' },
]

/** Which of a person's apps are shown, and in what order. */
export function AppFilterBar() {
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  const { state, sortType, keyword } = useProfilePageStore(({ filter }) => filter)
  const { changeFilter } = useOpenTab()
  return (
    <div className={styles.bar}>
      {!isVisitor && (
        <ChoiceMenu choices={STATES} value={state} onChoose={state => changeFilter({ state })} />
      )}
      <ChoiceMenu choices={SORTS} value={sortType} onChoose={sortType => changeFilter({ sortType })} />
      <SearchBox keyword={keyword} onSearch={keyword => changeFilter({ keyword })} />
    </div>
  )
}

/** Searches on Enter, and when it is left. */
function SearchBox({ keyword, onSearch }: { keyword: string; onSearch: (keyword: string) => void }) {
  // The keyword is only the starting text. From then on the field follows typing.
  const [text, setText] = useState(keyword)
  // Compares the trimmed text with the keyword in force, so leaving the field after Enter doesn't
  // search again once the filter holds the new keyword. With the keyword "cat", typing " cat "
  // asks for nothing, while "cats" does.
  const submit = () => text.trim() !== keyword && onSearch(text.trim())
  return (
    <form
      className={classNames(search.frame, styles.search)}
      onSubmit={event => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault()
        submit()
      }}
    >
      <SvgIcon icon="base-search" size={18} />
      <input
        type="search"
        value={text}
        aria-label={i18n.get('Common_Search_Placeholder')}
        placeholder={i18n.get('Common_Search_Placeholder')}
        className={search.field}
        onChange={event => setText(event.target.value)}
        onBlur={submit}
      />
    </form>
  )
}
