import type { Platform } from './Platform'

const ONBOARDING = 3
const FIRST_ROWS = 4

/** The address part with which the client asks for a picture of this width. */
const thumbnail = (width: number) => `imageMogr2/format/webp/thumbnail/${width}x/quality/60/interlace/0`

/** Draws what the first visitor sees while the browser still opens, in the order in which it is seen. */
export async function drawAhead({ world, catalogue, files }: Platform) {
  const { banners, bannerLists, topicLists } = catalogue.home
  const onboarding = banners
    .filter(({ bannerType }) => bannerType === ONBOARDING)
    .map(({ id }) => `assets/world/banners/${id}.jpg`)
  const posters = bannerLists.flatMap(({ id, apps }) =>
    apps.map(({ app }) => `assets/world/banners/${id}-${app}.jpg`),
  )
  const shown = topicLists.slice(0, FIRST_ROWS).flatMap(({ apps }) => apps)
  const samples = Object.values(world.apps)
    .filter(({ shortId, samples: [sample] }) => shown.includes(shortId) && sample)
    .map(
      ({ id, samples: [{ appVersionId, image, cover }] }) =>
        `assets/images/app_${id}/${appVersionId}/${cover ?? image}`,
    )
  for (const path of onboarding) await files.open(path, thumbnail(700))
  for (const path of posters) await files.open(path, thumbnail(1000))
  for (const path of samples) await files.open(path, thumbnail(300))
}
