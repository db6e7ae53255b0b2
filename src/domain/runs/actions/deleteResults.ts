import type { Id } from '#/foundation/api/records/common'
import type { Reply } from '#/foundation/api/reply'
import { resultApi } from '#/foundation/api/resultApi'
import { taskEvents } from '#/foundation/events/taskEvents'

/** Deletes results of the user's own. They leave all lists that show them. */
export async function deleteResults(ids: Id[]): Promise<Awaited<Reply>> {
  const reply = await resultApi.remove(ids)
  if (reply.code === 0) taskEvents.emit('resultsDeleted', ids)
  return reply
}
