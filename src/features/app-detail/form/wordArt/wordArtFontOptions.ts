import { WordArtFont } from '#/domain/forms/model/wordArt/wordArtFonts'

/** The fonts that word art is offered in. */
export const WORD_ART_FONT_OPTIONS = [
  WordArtFont.Inter,
  WordArtFont.Berkshire,
  WordArtFont.Fredoka,
  WordArtFont.Limelight,
  WordArtFont.Lobster,
  WordArtFont.Kalam,
  WordArtFont.Yeseva,
  WordArtFont.Staatliches,
].map((family, id) => ({ id, family }))

/** The first one stands for families that are not offered. */
export const getWordArtFontOption = (family: string) =>
  WORD_ART_FONT_OPTIONS.find(option => option.family === family) ?? WORD_ART_FONT_OPTIONS[0]
