/** Whether the tab pages lie below the popups, and not a screen that was entered by its address. */
export const tabPages = { areThere: false }

/** To be called by whoever draws them. Returns the undo. */
export function enterTabPages(): () => void {
  tabPages.areThere = true
  return () => {
    tabPages.areThere = false
  }
}
