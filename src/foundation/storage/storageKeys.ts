// STORAGE_KEYS last as long as the installation, SESSION_KEYS end with the tab.
export * as STORAGE_KEYS from './localKeys'
export * as SESSION_KEYS from './sessionKeys'
