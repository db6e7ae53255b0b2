/** Links with this path name a place inside the client: `/isInternal?target=postDetail&id=12`. */
export const INTERNAL_LINK_PATH = '/isInternal'
