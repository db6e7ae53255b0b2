import { findMain, type Main } from '../sight/findMain'
import type { Photo } from '../sight/Seen'

/** Who or what a film is about. Drawn pictures have said so themselves. */
export const findStar = async (photo: Photo): Promise<Main> => (photo.seen.isCut ? photo : findMain(photo))
