import type { App } from '../keeping/World'
import type { Platform } from '../Platform'

/** The final mark has moved after a run: the picture of the other node is the app's result from now on. */
export function moveResult(
  { world }: Platform,
  app: App,
  { sourceImageId, targetImageId }: Record<string, unknown>,
): boolean {
  const find = (id: unknown) =>
    Object.hasOwn(world.images, String(id)) ? world.images[String(id)] : undefined
  const [source, target] = [find(sourceImageId), find(targetImageId)]
  if (target?.appId !== app.id || target.appVersionId !== app.versionId) return false
  target.isStep = false
  if (source?.appId === app.id) source.isStep = true
  return true
}
