/*
 * Keeps an open app in one store, where the content, the run form made from it, the undo steps and
 * the count of edits change together. An update goes through withContent, which settles it and
 * carries the answers over, and then through withEdit, which counts it and may ask for a test.
 * Steps are differences kept by place, so turn can apply one to the present content and leave
 * changes made elsewhere standing. Live changes only note in beginnings where a gesture started;
 * the step that ends it becomes one difference.
 */
import { createStore } from 'zustand'
import { readPairs } from '#/domain/runs/model/readPairs'
import type { Result } from '#/domain/runs/model/readResult'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { mapPage } from '#/foundation/state/mapPage'
import { emptyList, pagedList } from '#/foundation/state/pagedList'
import { carryAnswers } from './carryAnswers'
import { createRunForm } from './createRunForm'
import type { Draft, DraftKind, DraftState, OpenedApp, Steps } from './Draft'
import { AFTER, applyDifference, BEFORE, findDifference } from './difference'
import { markForkModified } from './forkChanges'
import { keepSaved } from './keepSaved'

/**
 * Holds for each place. Undo and redo only move steps between the two sides, so both together stay
 * within it.
 */
const MAX_STEPS = 100
const NO_STEPS: Steps = { past: [], future: [] }

export function createDraft<Content>(kind: DraftKind<Content>, opened: OpenedApp<Content>): Draft<Content> {
  const store = createStore<DraftState<Content>>()(() => ({
    ...opened,
    runForm: kind.toRunForm(opened.content, opened.app),
    coming: {},
    steps: {},
    edits: 0,
    savedEdits: 0,
    saving: 'rest',
    isClosed: false,
    works: emptyList(),
    coverId: '',
    post: { isWanted: true, words: '' },
  }))
  const { getState, setState } = store
  const works = pagedList<Result>({
    read: () => getState().works,
    write: list => setState({ works: list }),
    request: async ({ lastValue }) =>
      mapPage(await appBuildApi.getTempCreations(getState().app.id, lastValue), readPairs),
  })
  /** What the gestures that are under way began with, by their place. */
  const beginnings = new Map<string | undefined, Content>()

  /** The state with other content, and what follows from that. */
  function withContent(changed: Content): Partial<DraftState<Content>> {
    const { app, content: before, runForm } = getState()
    const content = kind.settle?.(changed, before) ?? changed
    // Without a content key in the result, callers have to fall back on the content they already
    // hold.
    if (content === before) return {}
    return {
      content,
      runForm: carryAnswers(kind.toRunForm(before, app), kind.toRunForm(content, app), runForm),
    }
  }

  /** What a change of the saved content means for the app. */
  function withEdit(before: Content, present: Content): Partial<DraftState<Content>> {
    const { app, edits, run } = getState()
    const needsTest = kind.needsTest(before, present, run)
    if (needsTest && app.forkFromId) markForkModified(app.id)
    // A needed test is only ever switched on here; an edit that needs none leaves an earlier
    // demand standing.
    return { edits: edits + 1, ...(needsTest && { needTest: true, coverId: '' }) }
  }

  /** Moves the last step of one side of a place to the other. */
  function turn(place: string, from: keyof Steps, to: keyof Steps): void {
    const { content: before, steps } = getState()
    const { [place]: present = NO_STEPS } = steps
    // Both sides have their newest step at the end, so redo begins with the step undone last.
    const step = present[from].at(-1)
    if (!step) return
    const changed = withContent(applyDifference(before, step, from === 'past' ? BEFORE : AFTER))
    const turned = { ...present, [from]: present[from].slice(0, -1), [to]: [...present[to], step] }
    setState({
      ...changed,
      ...withEdit(before, changed.content ?? before),
      steps: { ...steps, [place]: turned },
    })
  }

  const draft = {
    ...store,
    kind,
    form: createRunForm(store),
    change(update: (content: Content) => Content, as: 'live' | 'step', place?: string) {
      const { content: present, steps } = getState()
      // In the midst of a gesture this is the content from before its first live change, not the
      // present one. Changes without a place share the key undefined.
      const before = beginnings.has(place) ? (beginnings.get(place) as Content) : present
      const changed = withContent(update(present))
      if (as === 'live') {
        beginnings.set(place, before)
        setState(changed)
        return
      }
      beginnings.delete(place)
      const content = changed.content ?? present
      const step = findDifference(before, content)
      // The state is still set, as live changes may have moved the content away: after 5, 9 and 5
      // again, the 9 has to go.
      if (!step) {
        setState(changed)
        return
      }
      // Without a place the change counts as an edit but cannot be undone.
      const { past } = steps[place ?? ''] ?? NO_STEPS
      setState({
        ...changed,
        ...withEdit(before, content),
        ...(place && {
          steps: { ...steps, [place]: { past: [...past, step].slice(-MAX_STEPS), future: [] } },
        }),
      })
    },
    undo: (place: string) => turn(place, 'past', 'future'),
    redo: (place: string) => turn(place, 'future', 'past'),
    rename: (name: string) => setState(({ app, edits }) => ({ app: { ...app, name }, edits: edits + 1 })),
    refreshWorks: works.refresh,
    loadMoreWorks: works.loadMore,
    // Old steps and begun gestures describe content that is gone, so both are dropped. The count
    // of edits goes on, and savedEdits is set level with it.
    replace({ content, ...other }: OpenedApp<Content>) {
      beginnings.clear()
      setState(({ edits }) => ({
        ...withContent(content),
        ...other,
        steps: {},
        savedEdits: edits,
        saving: 'rest',
        coverId: '',
      }))
    },
  }
  return { ...draft, ...keepSaved(draft) }
}
