/*
 * Tells content that moves from single pictures, by its kind.
 */
import type { StoredContent } from '../keeping/World'

export const isFilm = ({ kind }: StoredContent) => kind === 'clip' || kind === 'film' || kind === 'joined'
