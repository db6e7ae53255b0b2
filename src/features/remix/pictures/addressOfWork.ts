/*
 * Asks `fittingImageUrl` for a work's picture at the width of a tile.
 */
import type { Result } from '#/domain/runs/model/readResult'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'

const TILE_PX = 180

/** A small copy. */
export const addressOfWork = ({ url }: Result): string => fittingImageUrl(url, TILE_PX)
