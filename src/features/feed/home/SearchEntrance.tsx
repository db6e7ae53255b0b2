import { requireLogin } from '#/account/requireLogin'
import { i18n } from '#/foundation/i18n/i18n'
import { platform } from '#/foundation/platform/platform'
import { PopupId } from '#/foundation/popupIds'
import { focusHiddenInput } from '#/foundation/util/domHelpers'
import { openStack } from '#/navigation/popupStack'
import { HeaderButton } from '#/ui-kit/controls/HeaderButton'

function openSearch(): void {
  // iOS shows the keyboard only for a field that takes the focus during the tap. The search takes it over from this one.
  if (platform.isIos) focusHiddenInput()
  openStack(PopupId.SearchWrapper)
}

export const SearchEntrance = () => (
  <HeaderButton
    icon="base-search"
    aria-label={i18n.get('Common_Search_Placeholder')}
    onClick={() => requireLogin('search_click', openSearch)}
  />
)
