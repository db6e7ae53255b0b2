import type { StoreApi } from 'zustand'
import { fillFormFromParam } from '#/domain/apps/model/fillFormFromParam'
import { nodeParamToForm } from '#/domain/apps/model/nodeParams'
import type { SessionState } from '#/domain/runs/session/SessionState'

/** Puts into the open form what somebody's picture was made from. `param`: its stored parameters. */
export function fillInLike(session: StoreApi<SessionState>, param: string): void {
  const { formNode, changeFormNode } = session.getState()
  const filled = fillFormFromParam(formNode, nodeParamToForm(param))
  for (const [index, item] of filled.entries()) {
    if (item !== formNode[index]) changeFormNode({ ...item })
  }
}
