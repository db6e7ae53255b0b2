/** The app of the latest "app_click": purchases and page changes refer to it. */
export const lastClickedApp = { id: '' }
