import type { StoreApi } from 'zustand'
import { fillFormFromParam } from '#/domain/apps/model/fillFormFromParam'
import { nodeParamToForm } from '#/domain/apps/model/nodeParams'
import { listOf } from '#/domain/apps/model/storedParam'
import type { SessionState } from '#/domain/runs/session/SessionState'

/**
 * Puts into the open form what somebody's picture was made from, all of it or one input: `param` is that, as stored. What
 * it doesn't name stays, and of all of it so do photos: nobody makes a picture with somebody else's face unawares.
 */
export function fillInLike(session: StoreApi<SessionState>, param: string, isWhole: boolean): void {
  const { formNode, changeFormNode } = session.getState()
  const { cnet, digitalAvatarId, groupPhoto, video, ...rest } = nodeParamToForm(param)
  const photos = isWhole ? {} : { cnet, digitalAvatarId, groupPhoto, video }
  const answers = formNode.flatMap(item =>
    item.type === 'description'
      ? [item, ...item.inputs].map(each => ({
          id: each.id,
          value: 'userValue' in each ? each.userValue : each.text,
        }))
      : [],
  )
  const description = rest.description && [...answers, ...listOf(rest.description)]
  const filled = fillFormFromParam(formNode, { ...rest, ...photos, description })
  for (const [index, item] of filled.entries()) {
    if (item !== formNode[index]) changeFormNode({ ...item })
  }
}
