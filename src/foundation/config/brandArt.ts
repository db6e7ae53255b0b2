/*
 * Gathers the brand's drawings into one object: still ones as plain markup under `svg`, moving
 * ones under `json` as markup with keyframes. The import paths name the brand's folder outright,
 * so art from another folder means changing each path. In `svg` the shorthand makes the import
 * names the keys, so renaming an import there renames the key for its users.
 */
import Daily_Check_Last_Fast from '../../../web_offline/assets/lunor/Daily_Check_Last_Fast.svg?raw'
import Daily_Check_Little_start from '../../../web_offline/assets/lunor/Daily_Check_Little_start.svg?raw'
import Discover_Tab_Lottie from '../../../web_offline/assets/lunor/Discover_Tab_Lottie.json'
import Discover_Tab_Svg from '../../../web_offline/assets/lunor/Discover_Tab_Lottie.svg?raw'
import Home_Tab_Lottie from '../../../web_offline/assets/lunor/Home_Tab_Lottie.json'
import Home_Tab_Svg from '../../../web_offline/assets/lunor/Home_Tab_Lottie.svg?raw'
import Loading_Transparency_Logo from '../../../web_offline/assets/lunor/Loading_Transparency_Logo.svg?raw'
import Message_Tab_lottie from '../../../web_offline/assets/lunor/Message_Tab_lottie.json'
import Message_Tab_Svg from '../../../web_offline/assets/lunor/Message_Tab_lottie.svg?raw'
import Plus_Tag_Svg from '../../../web_offline/assets/lunor/Plus_Tag_Svg.svg?raw'
import Profile_Tab_Lottie from '../../../web_offline/assets/lunor/Profile_Tab_Lottie.json'
import Profile_Tab_Svg from '../../../web_offline/assets/lunor/Profile_Tab_Lottie.svg?raw'
import Vavuze_Logo from '../../../web_offline/assets/lunor/Vavuze_Logo.svg?raw'
import VIP_Tag_Svg from '../../../web_offline/assets/lunor/VIP_Tag_Svg.svg?raw'

/** A drawing whose groups move: `keyframes` holds those of each group by its id. */
export type BrandAnimation = { svg: string; keyframes: Record<string, Keyframe[]> }

/**
 * Markup comes first, then keyframes: in the calls below, the import ending in `_Svg` is the
 * drawing and the one ending in `ottie` its movement. The cast lets the imported JSON pass as
 * keyframe lists without a check of its shape.
 */
const animation = (svg: string, keyframes: object): BrandAnimation => ({
  svg,
  keyframes: keyframes as Record<string, Keyframe[]>,
})

/** The brand's inline art: markup for `SvgIcon`, and the tab bar's icons. */
export const brandArt = {
  svg: {
    Vavuze_Logo,
    Daily_Check_Little_start,
    Daily_Check_Last_Fast,
    VIP_Tag_Svg,
    Plus_Tag_Svg,
    Loading_Transparency_Logo,
  },
  json: {
    Message_Tab_lottie: animation(Message_Tab_Svg, Message_Tab_lottie),
    Home_Tab_Lottie: animation(Home_Tab_Svg, Home_Tab_Lottie),
    Discover_Tab_Lottie: animation(Discover_Tab_Svg, Discover_Tab_Lottie),
    Profile_Tab_Lottie: animation(Profile_Tab_Svg, Profile_Tab_Lottie),
  },
}
