/** Whose data is on the screen; empty while nobody is signed in. The user store writes it. */
export const currentUser = {
  id: '',
  /** False: somebody has signed in or out in another tab, and the session is theirs. This page is about to follow. */
  hasSession: () => true,
}

/** Answers, after an `await`, whether the user who was signed in at the call still is. */
export function watchUser(): () => boolean {
  const { id } = currentUser
  return () => currentUser.id === id
}
