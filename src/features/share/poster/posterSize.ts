/** The poster is drawn for this window and shrinks with smaller ones. */
const DESIGN_WIDTH_PX = 393
const DESIGN_HEIGHT_PX = 764
const CARD_HEIGHT_PX = 549
const FOOTER_HEIGHT_PX = 100

export const CARD_WIDTH_PX = 337

/** How far the card shrinks in a narrow window, and how high its content can be. */
export function posterSize() {
  const { innerWidth = DESIGN_WIDTH_PX, innerHeight = DESIGN_HEIGHT_PX } = window
  const missingHeight = Math.max(0, DESIGN_HEIGHT_PX - innerHeight)
  return {
    cardScale: Math.min(innerWidth, DESIGN_WIDTH_PX) / DESIGN_WIDTH_PX,
    maxContentHeight: CARD_HEIGHT_PX - missingHeight - FOOTER_HEIGHT_PX,
  }
}
