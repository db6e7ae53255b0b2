/** What is stored of an app says nothing to this page. It must not be saved over. */
export class UnreadableApp extends Error {}
