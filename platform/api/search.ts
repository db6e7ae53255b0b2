/*
 * Answers searches for apps, posts and people, and suggests terms to search for. A query is tried
 * as typed and in English, then as a guess if nothing was found; the finds are sorted, paged and
 * sent with recommendations that leave them out. Successful first searches are counted in
 * world.searches, from which the hot list takes its leading terms. The suggestions for a user come
 * from the labels of apps they like or have run.
 */
import type { Id } from '#/foundation/api/records/common'
import type { FoundUser, SearchReply } from '#/foundation/api/records/posts'
import { newestFirst } from '../content/newestFirst'
import type { PostRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import { describeApp, describePerson, describePost } from '../search/describe'
import { type Found, findAny } from '../search/findMatches'
import { guessEnglish, toEnglish } from '../search/toEnglish'
import { simplify } from '../search/words'
import type { Api } from '../serving/Api'
import type { Call } from '../serving/Call'
import { listPublicApps, type PublishedApp, showPublication } from '../show/showApp'
import { listPosts, showPost } from '../show/showPost'
import { countFollowers, relate } from '../show/showUser'
import { localName } from '../users/localName'
import { shuffle } from '../util/shuffle'

const APPS = 2
const MAX_QUERY_LENGTH = 200
const RECOMMENDED = 10
const GUESSES = 8
const HOT_TERMS = 15
/** A term is hot when it was asked for so often, and found something. */
const HOT_FROM = 3
const HOT_LENGTH = 40
const KEPT_TERMS = 1000

/**
 * The client sends the position in this list as sortType, so the order here is part of the
 * interface.
 */
const SORTS = ['popular', 'most run', 'new'] as const

/** Looking for apps, posts and people, and what to look for. */
export function answerSearch({ open }: Api, platform: Platform) {
  const { world, catalogue } = platform
  const { searches } = catalogue.labels

  // Tourists and frozen users are left out before matching, so they appear neither in the list nor
  // in the count that decides whether to guess.
  const search = (queries: string[]) => ({
    apps: findAny(queries, listPublicApps(platform), describeApp(platform)),
    posts: findAny(queries, listPosts(platform), describePost(platform)),
    people: findAny(
      queries,
      Object.values(world.users).filter(({ tourist, isFrozen }) => !tourist && !isFrozen),
      describePerson,
    ),
  })
  const count = (found: ReturnType<typeof search>) =>
    found.apps.length + found.posts.length + found.people.length

  open.post('/api/community/v2/search', (call): SearchReply => {
    const typed = call.words('query', MAX_QUERY_LENGTH)
    const query = toEnglish(typed) ?? typed
    // The set drops the second query when the translation equals the typed text or there is none.
    let found = search([...new Set([typed, query])])
    // Guessing is the last resort: a single person found is enough to prevent it.
    const guess = count(found) ? undefined : guessEnglish(typed)
    if (guess) found = search([guess])
    // The other tabs and the next pages ask again.
    const isFirst = call.number('tabType') === APPS && !call.record('appPageData').lastValue
    if (isFirst && count(found)) remember(typed)

    const sort = SORTS[call.number('sortType')] ?? 'popular'
    // The weights must come as likes, runs and date, because sortFound reads them by position.
    const apps = sortFound(found.apps, sort, ({ publication }) => {
      return [publication.favoriteTotal, publication.useTotal, publication.publishDate]
    })
    const posts = sortFound(found.posts, sort, post => [post.likeTotal, post.useTotal, post.publishDate])
    const people = found.people.map(({ item }) => item)
    const showApp = (app: PublishedApp) => showPublication(platform, app, call.user)
    const showOne = (post: PostRow) =>
      showPost(platform, post, call.user, call.text('language') || call.language)
    // The reply names the query that was really used. Each list has its own page name, so moving
    // on in one leaves the others where they are.
    return {
      query: guess ?? query,
      appInfo: call.page(apps, showApp, { pageName: 'appPageData' }),
      postInfo: call.page(posts, showOne, { pageName: 'postPageData' }),
      userInfo: call.page(people, person => showFound(person, call), { pageName: 'userPageData' }),
      appRecommendInfo: { list: recommendApps(apps).map(showApp) },
      postRecommendInfo: { list: recommendPosts(posts).map(showOne) },
    }
  })

  const showFound = (person: User, { user }: Call<User | undefined>): FoundUser => ({
    id: person.id,
    name: person.name,
    image: person.image,
    followType: relate(user, person) || undefined,
    forbiddenFollow: person.id === user?.id,
    publishAppTotal: listPublicApps(platform).filter(({ userId }) => userId === person.id).length,
    followerTotal: countFollowers(platform, person),
  })

  /** Relatives of the best find, else what most people like. */
  const recommendApps = (found: PublishedApp[]) => {
    // Kinship is measured against the first app in the chosen sort order. It outweighs favourites:
    // a relative with 10 comes before a stranger with 500. With nothing found, no app is kin and
    // favourites alone decide.
    const isKin = (app: PublishedApp) => app.labels.some(label => found[0]?.labels.includes(label))
    return listPublicApps(platform)
      .filter(app => !found.includes(app))
      .sort(
        (a, b) =>
          Number(isKin(b)) - Number(isKin(a)) || b.publication.favoriteTotal - a.publication.favoriteTotal,
      )
      .slice(0, RECOMMENDED)
  }
  const recommendPosts = (found: PostRow[]) => {
    const others = listPosts(platform).filter(post => !found.includes(post))
    return others.sort((a, b) => b.likeTotal - a.likeTotal).slice(0, RECOMMENDED)
  }

  const remember = (typed: string) => {
    const term = typed.toLowerCase()
    if (term.length > HOT_LENGTH) return
    // The own-property test lets a term such as "constructor" start at 0 instead of at an
    // inherited function.
    world.searches[term] = (Object.hasOwn(world.searches, term) ? world.searches[term] : 0) + 1
    const [oldest] = Object.keys(world.searches)
    // One call adds at most one term, so removing one keeps the limit. The first key goes however
    // often it was asked for, since counting a term again doesn't move it to the end.
    if (Object.keys(world.searches).length > KEPT_TERMS) delete world.searches[oldest]
  }

  // What people ask for most, then what is always worth a look.
  open.get('/api/community/v1/search/hotQueryList', () => {
    const asked = Object.entries(world.searches).filter(([, times]) => times >= HOT_FROM)
    const terms = [...asked.sort((a, b) => b[1] - a[1]).map(([term]) => term), ...searches.hot.map(localName)]
    // The map keeps the place of the first term with a given simplified form but the spelling of
    // the last. A term that people ask for and that is also in the standing list thus appears
    // once, high up, in the standing spelling.
    return { result: [...new Map(terms.map(term => [simplify(term), term])).values()].slice(0, HOT_TERMS) }
  })

  // Relatives of what somebody likes and runs, among ideas for everybody; others each time.
  open.get('/api/community/v1/search/guessQueryList', ({ user }) => {
    const known = new Set([...(user?.likes.apps ?? []), ...Object.keys(user?.runs ?? {})])
    // Apps that no longer exist add no labels. For somebody not signed in both sets are empty, and
    // the standing ideas are all that remain.
    const labels = new Set([...known].flatMap(id => world.apps[id]?.labels ?? []))
    const relatives = listPublicApps(platform).filter(
      app => !known.has(app.id) && app.labels.some(label => labels.has(label)),
    )
    // At most four relatives join the standing ideas. All are shuffled together and then cut to
    // eight, so 4 relatives and 12 ideas give a total of 16, and how many relatives are shown
    // varies.
    const ideas = [...shuffle(relatives).slice(0, GUESSES / 2), ...searches.guess]
    const terms = shuffle(ideas.map(idea => (typeof idea === 'string' ? localName(idea) : idea.name)))
    return { result: terms.slice(0, GUESSES), total: terms.length }
  })
}

/** Popular means: what answers the question best, and among equals what more people like. */
function sortFound<Item extends { id: Id }>(
  found: Found<Item>[],
  sort: (typeof SORTS)[number],
  weigh: (item: Item) => [likes: number, runs: number, date: string],
): Item[] {
  // Sorting by date ignores the score: a weak match from today comes before a perfect one from
  // last year.
  if (sort === 'new') return found.map(({ item }) => item).sort(newestFirst(item => weigh(item)[2]))
  const rows = found.map(({ item, score }) => {
    const [likes, runs] = weigh(item)
    // Likes add a tenth for every power of ten: score 2 with 99 likes gives 2 × 1.2 = 2.4 and
    // passes score 2.2 without likes. The inner 1 keeps the logarithm at 0 for an item nobody
    // likes.
    return { item, place: sort === 'most run' ? runs : score * (1 + Math.log10(1 + likes) / 10) }
  })
  return rows.sort((a, b) => b.place - a.place).map(({ item }) => item)
}
