/*
 * Tells moving content from the rest by its stored kind.
 */
import type { StoredContent } from './World'

export const isFilm = ({ kind }: StoredContent) => kind === 'clip' || kind === 'film' || kind === 'joined'
