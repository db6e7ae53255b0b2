/** Tells whether a popover is open, so that one press of Escape closes only the popover and not what lies behind it. */
export const triggerPopupFlags = { triggerOpen: false }
