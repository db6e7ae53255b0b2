import type { Result } from '#/domain/runs/model/readResult'
import type { Path } from '#/foundation/api/records/common'
import { errorText } from '#/foundation/net/errorText'
import { Toast } from '#/foundation/util/Toast'
import { runBackgroundTool } from './runToolOnPhoto'

interface Wishes {
  /** One of those offered, or the user's own. */
  background?: Path | File
  refPrompt?: string
  /** From 0 to 1. */
  refPromptWeight?: number
}

/** Puts what a result shows before another background. Says so if that can't be; answers whether it began. */
export async function changeBackground(image: Result, wishes: Wishes): Promise<boolean> {
  const { task, refused } = await runBackgroundTool({
    frontground: {
      id: image.id,
      url: image.url ?? '',
      src: image.image ?? '',
      path: image.path ?? '',
    },
    ...wishes,
  })
  if (refused?.problem) Toast.error(errorText(refused.problem))
  return task !== undefined
}
