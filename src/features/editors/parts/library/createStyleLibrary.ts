/*
 * Pairs a paged list of styles with a second store for the style being looked at and those fetched
 * or changed one by one. The two meet in the request, where a new question closes the open style.
 * What show and favor learn goes into the details store, not into the list's items.
 */
import { createStore } from 'zustand'
import { dataOf } from '#/foundation/api/dataOf'
import { LabelType } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records/common'
import type { Style } from '#/foundation/api/records/forms'
import { STYLE_OFFLINE_CODE, styleApi } from '#/foundation/api/styleApi'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { errorText } from '#/foundation/net/errorText'
import { mapPage } from '#/foundation/state/mapPage'
import { Toast } from '#/foundation/util/Toast'
import { createLibrary, FAVORITES_TAB, RECENT_TAB } from './createLibrary'

export const STYLE_SORTS = { newest: 2, popular: 200 }

const OWN_LISTS: Partial<Record<Id, typeof styleApi.getRecentStyles>> = {
  [RECENT_TAB]: styleApi.getRecentStyles,
  [FAVORITES_TAB]: styleApi.getFavoriteStyles,
}

interface StyleFilters {
  sdVersion: Style['sdVersion'] | ''
  sortType: number
}

interface StyleDetails {
  /** The style that is looked at more closely. */
  shownId: Id | ''
  /** Those that were looked at, by id. */
  known: { [id: Id]: Style | undefined }
  isFailed: boolean
}

/** All styles, and the one that the creator is looking at. */
export function createStyleLibrary() {
  const details = createStore<StyleDetails>()(() => ({ shownId: '', known: {}, isFailed: false }))
  const library = createLibrary<Style, StyleFilters>({
    labelType: LabelType.style,
    filters: { sdVersion: '', sortType: STYLE_SORTS.newest },
    async request({ keyword, labelId, filters, lastValue }) {
      const query = { keyword, lastValue, sdVersion: filters.sdVersion }
      // An empty cursor means a first page, so a new question closes the open style while further
      // pages leave it open.
      if (!lastValue) details.setState({ shownId: '' })
      const askOwn = OWN_LISTS[labelId]
      // These replies wrap each style in a record of its use, so the style is taken out. Neither
      // label nor sort order is sent.
      if (askOwn) return mapPage(await askOwn(query), uses => uses.map(({ resource }) => resource))
      return styleApi.getStyles({ ...query, labelId, sortType: filters.sortType })
    },
  })

  // Merges into the latest known, so that two styles arriving close together don't drop each
  // other.
  const know = (style: Style) => details.setState(({ known }) => ({ known: { ...known, [style.id]: style } }))

  return {
    library: {
      ...library,
      openTab(labelId: Id) {
        // One's own lists have no order to choose: what comes after them begins with the newest again.
        const { filters } = library.getState()
        // Set before the tab opens, because opening it asks at once with the filters found in the
        // state.
        if (OWN_LISTS[labelId]) library.setState({ filters: { ...filters, sortType: STYLE_SORTS.newest } })
        library.openTab(labelId)
      },
    },
    details,

    async show(id: Id) {
      details.setState({ shownId: id, isFailed: false })
      // A known style is shown without a request, including one that favor has stored.
      if (details.getState().known[id]) return
      try {
        know(dataOf(await styleApi.getStyle(id)))
      } catch (error) {
        logger.error(LogCategory.APP_BUILD, 'A style could not be loaded', error)
        // If a fails after the creator has moved on to b, the error is logged but b isn't marked
        // as failed.
        if (details.getState().shownId === id) details.setState({ isFailed: true })
      }
    },

    async favor(style: Style) {
      const isFavored = !style.isFavored
      try {
        const reply = await styleApi.favorStyle(style.id, isFavored)
        // Has a message of its own, and leaves the known style as it was.
        if (reply.code === STYLE_OFFLINE_CODE) {
          Toast.error(i18n.get('FormV2_Style_Offline_Tip'))
          return
        }
        dataOf(reply)
        // Stored only after the server's answer, so a failed request leaves nothing to roll back.
        know({ ...style, isFavored })
        Toast.success(i18n.get(isFavored ? 'FormV2_Style_Favorite_Toast' : 'FormV2_Style_Unfavorite_Toast'))
      } catch (error) {
        Toast.error(errorText(error))
      }
    },
  }
}

export type StyleLibraryState = ReturnType<typeof createStyleLibrary>
