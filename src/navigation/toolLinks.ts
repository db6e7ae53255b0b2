import { createHandle } from '#/foundation/util/createHandle'

/** Links to the studio's tools name no screen: who knows a tool goes straight to the photos. */
export const toolLinks = createHandle<{ open: (tool: string) => void }>('toolLinks')
