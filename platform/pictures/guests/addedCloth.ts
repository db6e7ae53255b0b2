import { type Colour, distance, toColour } from '../../sight/colourGroups'
import { channelsOf } from '../kit/colours'

/** What is added to a photo that ends too early has a colour that no hair and no skin has: new clothes cover it. */
export const ADDED_CLOTH = channelsOf('#3f9a6a')

const ADDED = toColour(ADDED_CLOTH, 0)

export const isAdded = (colour: Colour) => distance(colour, ADDED) < 24
