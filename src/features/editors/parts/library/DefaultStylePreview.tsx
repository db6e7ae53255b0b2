/*
 * Fills a StyleDetailPanel without a library beside it, by asking a style state of its own to show
 * the given style, and again when the id changes.
 */
import { useEffect, useState } from 'react'
import type { Id } from '#/foundation/api/records/common'
import { createStyleLibrary } from './createStyleLibrary'
import { StyleDetailPanel } from './StyleDetailPanel'

/** More about the style that an app has. */
export function DefaultStylePreview({ styleId }: { styleId: Id }) {
  // Must stay the same object between renders, for the effect below runs again with a new one.
  const [state] = useState(createStyleLibrary)
  useEffect(() => void state.show(styleId), [state, styleId])
  return <StyleDetailPanel state={state} />
}
