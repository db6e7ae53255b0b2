/** From these widths on, in px, a wall has a column more. `PostWall.module.css` knows them, too. */
const STEPS = [302, 601, 1001, 1301, 1721, 1921]

/** How many posts hang beside each other. The list's width counts, not the window's. */
export const postColumns = (width: number): number => 1 + STEPS.filter(step => width >= step).length
