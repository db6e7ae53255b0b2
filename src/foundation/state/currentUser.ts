import { createInjectable } from '#/foundation/util/createInjectable'

/** Whose data is on the screen. The user store injects itself; nobody is signed in until then. */
export const currentUser = createInjectable({ getId: (): string => '' })

/** Answers, after an `await`, whether the user who was signed in at the call still is. */
export function watchUser(): () => boolean {
  const userId = currentUser.getId()
  return () => currentUser.getId() === userId
}
