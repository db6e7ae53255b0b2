import type { Platform } from './Platform'

const FIRST_ROWS = 4
const THUMBNAIL = 'imageMogr2/format/webp/thumbnail/360x/quality/60/interlace/0'

/** Draws what the first visitor sees while the browser still opens. */
export async function drawAhead({ world, catalogue, files }: Platform) {
  const { bannerLists, topicLists } = catalogue.home
  const banners = bannerLists.flatMap(({ id, apps }) =>
    apps.map(({ app }) => `assets/world/banners/${id}-${app}.jpg`),
  )
  const shown = topicLists.slice(0, FIRST_ROWS).flatMap(({ apps }) => apps)
  const samples = Object.values(world.apps)
    .filter(({ shortId, samples: [sample] }) => shown.includes(shortId) && sample)
    .map(
      ({ id, samples: [{ appVersionId, image, cover }] }) =>
        `assets/images/app_${id}/${appVersionId}/${cover ?? image}`,
    )
  for (const path of [...banners, ...samples]) await files.open(path, THUMBNAIL)
}
