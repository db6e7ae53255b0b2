// Runs before all other code of the page: much of it reads the address while it loads.

/** Links put together from "https://host/" and "/path" double a slash. Where a path is written, "//path" is a host. */
const { pathname, search, hash } = window.location
const path = pathname.replace(/\/{2,}/g, '/')
if (path !== pathname) window.history.replaceState(window.history.state, '', path + search + hash)

export {}
