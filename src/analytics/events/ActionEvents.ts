import type { CreatorEvents } from './CreatorEvents'
import type { GenerationEvents } from './GenerationEvents'
import type { ShellEvents } from './ShellEvents'
import type { SocialEvents } from './SocialEvents'

/** The user did something, or something happened because of it. */
export interface ActionEvents extends GenerationEvents, SocialEvents, CreatorEvents, ShellEvents {}
