import type { publicationApi } from '#/foundation/api/publicationApi'

/** As it stands in the address of a profile. */
export interface AppFilter {
  /** Empty: all; "10&10": published and recommended; "0": not published. Only owners choose it. */
  state: string
  sortType: string
  keyword: string
}

export const NEWEST_FIRST = '1'
export const MOST_RUNS_FIRST = '101'
export const RECOMMENDED = '10&10'
export const UNPUBLISHED = '0'

type AppQuery = Omit<Parameters<typeof publicationApi.getPersonalAppList>[0], 'userId'>

/** An address may say anything. */
export function readAppFilter(
  { state, sortType, keyword = '' }: Partial<AppFilter>,
  isOwn: boolean,
): AppFilter {
  return {
    state: isOwn && (state === RECOMMENDED || state === UNPUBLISHED) ? state : '',
    sortType: sortType === MOST_RUNS_FIRST ? sortType : NEWEST_FIRST,
    keyword,
  }
}

/** Nothing is left out, and nothing sorted in another way. */
export const isWhole = ({ state, sortType, keyword }: AppFilter): boolean =>
  !state && !keyword && sortType === NEWEST_FIRST

/** What the server is asked for; nothing where no app can match. */
export function toAppQuery({ state, sortType, keyword }: AppFilter): AppQuery | undefined {
  const isByRuns = sortType === MOST_RUNS_FIRST
  if (isByRuns && state === UNPUBLISHED) return undefined
  return {
    sortType: isByRuns ? 101 : 1,
    ...(keyword && { keyword }),
    ...(state === UNPUBLISHED && { state: 0 }),
    ...(state === RECOMMENDED && { state: 10, auditState: 10 }),
  }
}
