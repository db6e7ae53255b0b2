/*
 * Builds a paged library of action templates on createLibrary, each passed through readAction.
 * Outside the recent tab, two runs of the same endpoint are joined by a cursor that also says
 * which run it belongs to, so nothing has to be remembered between pages.
 */
import { readAction } from '#/domain/forms/model/readAction'
import { actionTemplateApi } from '#/foundation/api/actionTemplateApi'
import type { ActionTemplate } from '#/foundation/api/records/forms'
import type { PageReply } from '#/foundation/api/reply'
import { mapPage } from '#/foundation/state/mapPage'
import { createLibrary, RECENT_TAB } from './createLibrary'

const ACTION_LABELS = 7
/** Before the cursor of those that the platform doesn't recommend. */
const OTHERS = 'others:'

interface ActionQuery {
  keyword: string
  labelId: string
  lastValue: string
}

/** First what the platform recommends, and then the others, as if they were one list. */
async function askForActions({ lastValue, ...query }: ActionQuery): PageReply<ActionTemplate> {
  const isAmongOthers = lastValue.startsWith(OTHERS)
  // A bare "others:" leaves an empty cursor, which starts the second run; "others:x" goes on from
  // x.
  const cursor = isAmongOthers ? lastValue.slice(OTHERS.length) : lastValue
  const reply = await actionTemplateApi.getActionTemplates({
    ...query,
    lastValue: cursor,
    selected: !isAmongOthers,
  })
  const page = reply.data?.page
  if (reply.code !== 0 || !page || (!isAmongOthers && page.hasMore)) return reply
  // The end of the recommended ones is reported as hasMore, so that the next page crosses over.
  // Among the others the server's own hasMore stands.
  const next = isAmongOthers ? { lastValue: OTHERS + page.lastValue } : { lastValue: OTHERS, hasMore: true }
  return { ...reply, data: { ...reply.data, page: { ...page, ...next } } }
}

/** Ready-made films to start from. */
export const createActionLibrary = () =>
  createLibrary<ActionTemplate>({
    labelRelationType: ACTION_LABELS,
    filters: {},
    request: async query => {
      const ask = query.labelId === RECENT_TAB ? actionTemplateApi.getRecentActions : askForActions
      return mapPage(await ask(query), templates => templates.map(readAction))
    },
  })
