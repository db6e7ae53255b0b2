/** A handle through which a lower layer calls what a higher layer fills in when its code loads. */
export type Injectable<Members extends object> = Members & {
  /** Replaces the given members for every holder of the handle; the last value of a member wins. */
  inject(members: Partial<Members>): void
}

/** Makes a handle that starts with harmless defaults. It stays the same object for the page's whole life. */
export function createInjectable<Members extends object>(defaults: Members): Injectable<Members> {
  const handle = {
    ...defaults,
    inject(members: Partial<Members>) {
      Object.assign(handle, members)
    },
  }
  return handle
}
