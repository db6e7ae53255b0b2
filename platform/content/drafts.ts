import type { App, AppContent } from '../keeping/World'
import { isPublished } from '../show/showApp'

// A published app stays as it was published while its creator goes on working on it: others get the changes with the next
// publishing.

/** The app as its creator left it. */
export function openDraft(app: App): App {
  return { ...app, ...app.draft }
}

export function saveDraft(app: App, content: AppContent) {
  if (isPublished(app)) app.draft = content
  else Object.assign(app, content)
}

/** What the creator has changed is from now on the app. */
export function settleDraft(app: App) {
  Object.assign(app, app.draft)
  app.draft = undefined
}
