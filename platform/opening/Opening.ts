import type { Id, Path } from '#/foundation/api/records/common'
import type { Catalogue, StoredApp } from '../keeping/Catalogue'
import type { App, StoredContent, World } from '../keeping/World'

/** No run has made the pictures that were there from the beginning. */
export const OPENING_TRACE = 'opening-'

/** A world that is being filled, and by which names the written things call each other. */
export class Opening {
  readonly appsByShortId = new Map<string, StoredApp>()
  readonly postIds = new Map<string, Id>()
  /** The banners of Home are what the editors recommend. */
  readonly picks: Set<string>

  constructor(
    readonly catalogue: Catalogue,
    readonly world: World,
  ) {
    const banners = catalogue.home.bannerLists.flatMap(({ apps }) => apps)
    this.picks = new Set(banners.map(({ app }) => app))
  }

  place(path: Path, content: StoredContent) {
    this.world.files[path] = content
  }

  findApp(shortId: string): App {
    const app = this.world.apps[this.appsByShortId.get(shortId)?.id ?? '']
    if (!app) throw new Error(`Nobody has written the app ${shortId}`)
    return app
  }
}
