/** Where marks stand on a card's picture. */
export const CARD_CORNER = { position: 'absolute', insetBlockStart: 8, insetInlineStart: 8 } as const
