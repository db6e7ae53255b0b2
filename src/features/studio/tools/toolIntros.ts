import { type PhotoTool, StudioTool } from '#/domain/runs/model/studioTools'
import type { TextKey } from '#/foundation/i18n/i18n'
import dogCutOut from './pictures/biscuit-cutout.webp'
import dogPhoto from './pictures/biscuit-photo.webp'
import womanCutOut from './pictures/mira-cutout.webp'
import womanOutside from './pictures/mira-lanterns.webp'

/** How a tool presents itself before somebody uses it for the first time. */
export interface ToolIntro {
  title: TextKey
  desc: TextKey
  /** A photo, and what the tool makes of it. `look` is how the photo is drawn to need the tool. */
  before: string
  after: string
  look: 'photo' | 'blurred' | 'faded' | 'plain'
  /** Said to people. What is checked stands in `studioToolLimits`. */
  limits: { formats: string; size: string; resolution: string }
}

const FORMATS = 'PNG/JPEG/JPG'

const BACKGROUND: ToolIntro = {
  title: 'Background_Introduce_Title',
  desc: 'Background_Introduce_Desc',
  before: womanCutOut,
  after: womanOutside,
  look: 'plain',
  limits: { formats: FORMATS, size: '≤40MB', resolution: '>32*32px' },
}

const INTROS: Record<PhotoTool, ToolIntro> = {
  [StudioTool.CutOutPro]: {
    title: 'Atomic_Cutout_Title',
    desc: 'Atomic_Cutout_Desc',
    before: dogPhoto,
    after: dogCutOut,
    look: 'photo',
    limits: { formats: FORMATS, size: '≤40MB', resolution: '32*32-4096*4096px' },
  },
  [StudioTool.ClearPic]: {
    title: 'Atomic_Enhance_Title',
    desc: 'Atomic_Enhance_Desc',
    before: womanOutside,
    after: womanOutside,
    look: 'blurred',
    limits: { formats: FORMATS, size: '≤10MB', resolution: '32*32-2048*2048px' },
  },
  [StudioTool.OldPicColor]: {
    title: 'Atomic_Recolor_Title',
    desc: 'Atomic_Recolor_Desc',
    before: womanOutside,
    after: womanOutside,
    look: 'faded',
    limits: { formats: FORMATS, size: '≤10MB', resolution: '32*32-2048*2048px' },
  },
  [StudioTool.AiBackground]: BACKGROUND,
  [StudioTool.AiBackgroundSegment]: BACKGROUND,
}

export const toolIntroOf = (tool: PhotoTool): ToolIntro => INTROS[tool]
