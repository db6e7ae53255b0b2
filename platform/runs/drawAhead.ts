import type { Platform } from '../Platform'

const ONBOARDING = 3
const FIRST_ROWS = 4
const FIRST_CARDS = 12
/** Leaves a thread to those who read files meanwhile. */
const AT_ONCE = 3

/** The address part with which the client asks for a picture of this width. */
const thumbnail = (width: number) => `imageMogr2/format/webp/thumbnail/${width}x/quality/60/interlace/0`

/** Draws what the first visitor sees while the browser still opens, in the order in which it is seen. */
export async function drawAhead({ world, catalogue, files }: Platform) {
  const { banners, bannerLists, topicLists } = catalogue.home
  const samplesOf = (shown: string[]) =>
    Object.values(world.apps)
      .filter(({ shortId, samples: [sample] }) => shown.includes(shortId) && sample)
      .map(
        ({ id, samples: [{ appVersionId, image, cover }] }) =>
          `assets/images/app_${id}/${appVersionId}/${cover ?? image}`,
      )
  const rows = topicLists.slice(0, FIRST_ROWS).flatMap(({ apps }) => apps)
  const wanted = [
    ...banners
      .filter(({ bannerType }) => bannerType === ONBOARDING)
      .map(({ id }) => [`assets/world/banners/${id}.jpg`, thumbnail(700)]),
    ...bannerLists.flatMap(({ id, apps }) =>
      apps.map(({ app }) => [`assets/world/banners/${id}-${app}.jpg`, thumbnail(1000)]),
    ),
    ...samplesOf(rows).map(path => [path, thumbnail(300)]),
    ...samplesOf(catalogue.labels.selected.slice(0, FIRST_CARDS)).map(path => [path, thumbnail(500)]),
  ]
  const draw = async () => {
    for (let next = wanted.shift(); next; next = wanted.shift()) await files.open(next[0], next[1])
  }
  await Promise.all(Array.from({ length: AT_ONCE }, draw))
}
