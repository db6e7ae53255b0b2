import type { FormItem } from '#/domain/forms/model/FormItem'
import { buildSaveBody } from '#/domain/forms/model/serializeForm'
import { type OpenAnswer, openApp } from './openApp'
import { AppPageLoadFailStatus, type BuildState, useBuildStore } from './useBuildStore'

const { NO_PERMISSION, DELETED } = AppPageLoadFailStatus

/**
 * What has become of the open app in another tab or on another device; nothing if it is as it was. Who went on here with
 * what they had before would undo that with their next save.
 */
export async function openAppAgain(): Promise<OpenAnswer | undefined> {
  const before = useBuildStore.getState()
  if (!before.appPageLoaded || !isAtRest(before)) return
  const answer = await openApp(before.appId)
  const state = useBuildStore.getState()
  // Whoever has changed something meanwhile keeps it.
  if (state.appId !== before.appId || state.edits !== before.edits || !isAtRest(state)) return
  if (!answer.opened) return answer.failed === NO_PERMISSION || answer.failed === DELETED ? answer : undefined
  const opened = { ...state, ...answer.opened }
  const isAlike = opened.isFirstPublish === state.isFirstPublish && contentOf(opened) === contentOf(state)
  return isAlike ? undefined : answer
}

const isAtRest = ({ edits, savedEdits, buildData }: BuildState) =>
  edits === savedEdits && !buildData.some(isChanging)

/** Its new picture is on the way. */
const isChanging = (item: FormItem) => 'newPicture' in item && item.newPicture !== undefined

const contentOf = (state: BuildState) => JSON.stringify(buildSaveBody({ ...state, needTest: false }))
