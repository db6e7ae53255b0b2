import { askIfGrownUp } from '#/domain/apps/askIfGrownUp'
import { feConfig } from '#/foundation/config/feConfig'

/** Where the configuration asks for it, every visitor says that they are grown up. */
export function warnAboutAge(): void {
  if (feConfig.showR18Warning) askIfGrownUp()
}
