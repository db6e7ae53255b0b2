import { useTaskBootstrap } from '#/features/generation/tasks/useTaskBootstrap'
import { useTaskNotifySocket } from '#/features/generation/tasks/useTaskNotifySocket'

/** Keeps the user's tasks up to date for the life of the page. */
export default function TaskFollower() {
  useTaskBootstrap()
  useTaskNotifySocket()
  return null
}
