import type { RoomType } from '#/foundation/realtime/serverEvents'
import type { User, World } from '../keeping/World'

/** Who may listen in a room: users in their own, owners in those of their jobs and conversations. */
export function mayJoinRoom(
  world: World,
  user: User | undefined,
  { type, id }: { type: RoomType; id: string },
): boolean {
  if (type === 'application_base') return true
  if (!user) return false
  switch (type) {
    case 'sidebar_base':
    case 'subscribe_base':
    case 'market_base':
    case 'message_profile':
    case 'message_tab':
      return id === user.id
    case 'task_base':
    case 'node_app_base': {
      const [traceId] = id.split('_')
      const avatar = Object.values(world.avatars).find(({ taskId }) => taskId === id)
      const owner =
        (Object.hasOwn(world.tasks, traceId) ? world.tasks[traceId].userId : undefined) ?? avatar?.userId
      return owner === undefined ? world.jobs[id] === user.id : owner === user.id
    }
    case 'media_task': {
      // The client joins before it uploads: the first to name such a room owns it.
      world.jobs[id] ??= user.id
      return world.jobs[id] === user.id
    }
    case 'chatbot':
      return Object.hasOwn(world.conversations, id) && world.conversations[id].userId === user.id
    default:
      return false
  }
}
