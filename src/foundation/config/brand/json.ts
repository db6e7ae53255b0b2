/*
 * Pairs the markup of each tab icon with its keyframes, both taken from the `#brand` folder, and
 * exports one animation per tab. The pairs are built once, when the module loads, and share their
 * objects with every importer, so treat them as read-only.
 */
import type { BrandAnimation } from '#/foundation/config/BrandAnimation'
import Community_Tab_Lottie_Moves from '#brand/Community_Tab_Lottie.json'
import Community_Tab_Lottie_Svg from '#brand/Community_Tab_Lottie.svg?raw'
import Discover_Tab_Lottie_Moves from '#brand/Discover_Tab_Lottie.json'
import Discover_Tab_Lottie_Svg from '#brand/Discover_Tab_Lottie.svg?raw'
import Home_Tab_Lottie_Moves from '#brand/Home_Tab_Lottie.json'
import Home_Tab_Lottie_Svg from '#brand/Home_Tab_Lottie.svg?raw'
import Message_Tab_lottie_Moves from '#brand/Message_Tab_lottie.json'
import Message_Tab_lottie_Svg from '#brand/Message_Tab_lottie.svg?raw'
import Profile_Tab_Lottie_Moves from '#brand/Profile_Tab_Lottie.json'
import Profile_Tab_Lottie_Svg from '#brand/Profile_Tab_Lottie.svg?raw'
import Studio_Tab_Lottie_Moves from '#brand/Studio_Tab_Lottie.json'
import Studio_Tab_Lottie_Svg from '#brand/Studio_Tab_Lottie.svg?raw'

/**
 * The cast is unchecked: the compiler won't notice a JSON file whose values aren't keyframe lists,
 * nor a group id that the drawing lacks.
 */
const animation = (svg: string, keyframes: object): BrandAnimation => ({
  svg,
  keyframes: keyframes as Record<string, Keyframe[]>,
})

/**
 * The small `l` in `lottie` is also in the names of the two files, which matters where file names
 * are case-sensitive.
 */
export const Message_Tab_lottie = animation(Message_Tab_lottie_Svg, Message_Tab_lottie_Moves)
export const Home_Tab_Lottie = animation(Home_Tab_Lottie_Svg, Home_Tab_Lottie_Moves)
export const Discover_Tab_Lottie = animation(Discover_Tab_Lottie_Svg, Discover_Tab_Lottie_Moves)
export const Community_Tab_Lottie = animation(Community_Tab_Lottie_Svg, Community_Tab_Lottie_Moves)
export const Studio_Tab_Lottie = animation(Studio_Tab_Lottie_Svg, Studio_Tab_Lottie_Moves)
export const Profile_Tab_Lottie = animation(Profile_Tab_Lottie_Svg, Profile_Tab_Lottie_Moves)
