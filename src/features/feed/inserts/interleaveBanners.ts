type FeedInsertItem<App, Banner> = { type: 'app'; data: App } | { type: 'banner'; data: Banner }

/** Puts the banners between the apps: the first one in the place `first`, then one after every `every` apps. */
export function interleaveBanners<App, Banner>(
  apps: App[],
  banners: Banner[],
  enabled = false,
  first = 8,
  every = 6,
): FeedInsertItem<App, Banner>[] {
  return apps.flatMap((app, index) => {
    const items: FeedInsertItem<App, Banner>[] = [{ type: 'app', data: app }]
    const round = (index + 1 - (first - 1)) / every
    const banner = enabled && round >= 0 && Number.isInteger(round) ? banners[round] : undefined
    return banner === undefined ? items : [...items, { type: 'banner', data: banner }]
  })
}
