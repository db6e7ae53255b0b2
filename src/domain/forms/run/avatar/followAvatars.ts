import { loadDigitalAvatars } from '#/account/loadDigitalAvatars'
import { socketClient } from '#/foundation/realtime/socketClient'

const ROOM_TYPE = 'task_base'

/** Brings the user's avatars up to date, and again whenever one that is still being made is ready: also when nobody looks. */
export async function followAvatars(): Promise<void> {
  socketClient.process(ROOM_TYPE, 'task_digital_avatar', ({ code, data }, leaveById) => {
    const { state, taskId } = data?.digitalAvatarResp ?? {}
    if (code !== 0 || state !== 1 || !taskId) return
    leaveById(taskId)
    void followAvatars()
  })
  for (const { state, taskId } of await loadDigitalAvatars()) {
    if (state === 0 && taskId) void socketClient.joinSequence({ roomId: taskId, type: ROOM_TYPE })
  }
}
