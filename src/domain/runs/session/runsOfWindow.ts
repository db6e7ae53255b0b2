import type { TraceId } from '#/foundation/api/records/common'
import { loadSession, saveSession } from '#/foundation/storage/plainStorage'
import { ROOM_ID } from '#/foundation/storage/sessionKeys'

const REMEMBERED = 50

/** The runs of apps that were started in this window, latest first. A reload doesn't forget them. */
export const runsOfWindow = {
  read: (): TraceId[] => loadSession(ROOM_ID) ?? [],

  note(run: TraceId): void {
    saveSession(ROOM_ID, [run, ...runsOfWindow.read()].slice(0, REMEMBERED))
  },
}
