/*
 * Turns stored apps into apps of the world, with their publication, their samples and the files
 * these show. An app is noted under its short id and put into the world first, and then its
 * samples are filled in from the same stored answers as posts are. A fork reads its source from
 * the world, so sources have to be added before their forks. The events are derived afterwards
 * from the apps already there, so they come last.
 */
import { getFilterLevel } from '#/domain/apps/remix/filterLevel'
import type { Id } from '#/foundation/api/records/common'
import { essenceOf } from '../content/essentialsOf'
import type { StoredApp, StoredSample } from '../keeping/Catalogue'
import type { App } from '../keeping/World'
import { readForm, SIZES } from '../runs/formAnswers'
import { timeOf } from '../util/clock'
import { fillIn, placeResult, readWishes } from './makeResults'
import { OPENING_TRACE, type Opening } from './Opening'

/**
 * With 3 runs, an account that owns two published apps ends up with six runs and two publishings.
 */
const RUNS_BEFORE_APP = 3

export function addApp(opening: Opening, stored: StoredApp) {
  opening.appsByShortId.set(stored.shortId, stored)
  const { id, versionId, shortId, samples, publishDate } = stored
  // A form stored as text passes through untouched; one stored as items is filled in first and
  // then serialised.
  const form =
    typeof stored.form === 'string' ? stored.form : stored.form && JSON.stringify(preFill(stored.form))
  const node = stored.node && JSON.stringify(stored.node)
  // Throws when the source hasn't been added yet, which makes the order of the catalogue matter.
  const source = stored.forkedFrom && opening.findApp(stored.forkedFrom)
  // A withdrawn app gets state 0 but keeps its publication, so it still counts in addEvents.
  const app: App = {
    id,
    shortId,
    versionId,
    userId: stored.userId,
    name: stored.name,
    summary: stored.summary,
    description: stored.description,
    type: stored.type,
    formVersion: stored.formVersion,
    ...(form ? { form } : {}),
    ...(node ? { node } : {}),
    appCategory: stored.appCategory,
    cost: stored.cost,
    labels: stored.labels,
    state: stored.pubId && !stored.isWithdrawn ? 10 : 0,
    samples: [],
    ...(stored.userScene ? { userScene: stored.userScene } : {}),
    ...(stored.isTool ? { isTool: true } : {}),
    ...(stored.pinDate ? { pinDate: stored.pinDate } : {}),
    ...(stored.tags ? { tags: stored.tags } : {}),
    ...(source ? { forkedFrom: source.id, copiedEssence: essenceOf(source) } : {}),
    isForMembers: stored.vipTag ?? false,
    createDate: publishDate,
    updateDate: publishDate,
    testedContent: form ?? node ?? '',
    needsTest: false,
    ...(stored.pubId ? { publication: publish(opening, stored, stored.pubId) } : {}),
  }
  opening.world.apps[id] = app
  app.samples = samples.map(sample => createSample(opening, stored, sample))
}

/**
 * The total of forks is derived from the favorites: 100 of them give 100 / 40 = 2.5, rounded to 3.
 */
function publish(opening: Opening, stored: StoredApp, id: Id): App['publication'] {
  const { publishDate, useTotal, favoriteTotal, shareTotal } = stored
  return {
    id,
    publishDate,
    useTotal,
    favoriteTotal,
    shareTotal,
    forkTotal: Math.round(favoriteTotal / 40),
    visibility: stored.isPrivate ? 10 : 0,
    auditState: 10,
    isPicked: opening.picks.has(stored.shortId),
  }
}

/**
 * Besides returning the sample, this places its files, and fillIn may add an avatar to the world.
 */
function createSample(opening: Opening, app: StoredApp, sample: StoredSample): App['samples'][number] {
  const { id, image, cover, size, themeColor, prompt, seed, style } = sample
  const { width, height } = SIZES[size]
  const param = fillIn(opening, app, sample.with, size)
  placeResult(opening, app, {
    image,
    cover,
    seed,
    size,
    style,
    ...readWishes(opening, app, param, sample.with, () => prompt),
  })
  return {
    id,
    appId: app.id,
    appVersionId: app.versionId,
    image,
    ...(cover ? { cover } : {}),
    creationInfo: `size:${width}*${height}`,
    param: JSON.stringify(param),
    themeColor,
  }
}

/** Who has published an app here has run some before: the client counts both. */
export function addEvents(opening: Opening) {
  // The number of events so far makes each distinct_id differ, which holds as long as the list
  // only grows.
  const add = (app: App, action: string, properties: object) => {
    const { events } = opening.world
    events.push({
      theme: 'behaviour',
      action,
      distinct_id: `${OPENING_TRACE}${events.length}`,
      time: timeOf(app.createDate),
      user_id: app.userId,
      properties: { ...properties },
    })
  }
  // Creators are left out: their apps get no events, even when published.
  const accounts = new Set(opening.catalogue.users.accounts.map(({ userId }) => userId))
  const own = Object.values(opening.world.apps).filter(({ userId, publication }) => {
    return publication && accounts.has(userId)
  })
  for (const app of own) {
    for (let run = 0; run < RUNS_BEFORE_APP; run++) add(app, 'generate_success', {})
    add(app, 'app_publish_success', { filter_level: getFilterLevel(readForm(app.form)) })
  }
}

/** Every app opens with sensible answers, so that one press is enough. */
function preFill(items: Exclude<StoredApp['form'], string | undefined>) {
  // An empty userValue counts as missing, so the value comes next and then the description; other
  // kinds of items stay as they are.
  return items.map(item => {
    if (item.type !== 'description' && item.type !== 'videoGen') return item
    return {
      ...item,
      inputs: item.inputs?.map(input => ({
        ...input,
        userValue: input.userValue || input.value || input.description,
      })),
    }
  })
}
