/** From these widths on, in px, a wall has a column more. With the page's margins they are windows of 600, 1000, 1280 and 1920 px. */
const STEPS = [456, 856, 1136, 1776]

/** How many pairs hang in a row of this width. The list counts, not the window: a column beside it takes room. */
export const wallColumns = (width: number): number => 1 + STEPS.filter(step => width >= step).length
