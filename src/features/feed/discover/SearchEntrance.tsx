/*
 * Draws an icon button, labelled for screen readers, that opens the search when tapped.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { openSearch } from '#/navigation/openSearch'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'

export const SearchEntrance = () => (
  <HeaderButton icon="base-search" aria-label={i18n.get('Common_Search_Placeholder')} onClick={openSearch} />
)
