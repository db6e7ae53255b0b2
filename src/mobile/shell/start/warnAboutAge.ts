import { feConfig } from '#/foundation/config/feConfig'
import { askIfGrownUp } from '#/mobile/navigation/guides/askIfGrownUp'

/** Where the configuration asks for it, every visitor says that they are grown up. */
export function warnAboutAge(): void {
  if (feConfig.showR18Warning) askIfGrownUp()
}
