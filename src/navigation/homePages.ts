/** Whether the layout's own pages lie below all screens, and not one that was entered by its address. */
export const homePages = { areOpen: false }

/** To be called by whoever draws them. Returns the undo. */
export function enterHomePages(): () => void {
  homePages.areOpen = true
  return () => {
    homePages.areOpen = false
  }
}
