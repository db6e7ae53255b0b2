/** Says where the code of each screen lies. Some hundred names: too many to travel before the first screen. */
export const fetchScreenParts = () => import('./screenParts')

/** What a row's `load` is in the build. */
export const loadScreenPart = async (place: number) => (await fetchScreenParts()).screenParts[place]()
