/*
 * Ties each event name to the shape of its data, so that a listener's message type follows from
 * the event it is registered for. A name goes through `ServerEvents` to its data, `SocketMessage`
 * wraps that, and `Handler` takes the result. Room types stand apart: no type says which room
 * brings which event, so whoever joins a room must pair the two. These are types only, and nothing
 * here checks a message at run time.
 */
import type { ChatbotPush } from '#/foundation/api/records/chats'
import type { ApiResponse, Folder, TraceId } from '#/foundation/api/records/common'
import type { StoredFile } from '#/foundation/api/records/files'
import type { CreditBucket, PaymentMessage, RewardRecord } from '#/foundation/api/records/plans'
import type { TaskNotifyMessage } from '#/foundation/api/records/posts'
import type { JobResult, NodeResult, OptimizeResult } from '#/foundation/api/records/tasks'

/** Rooms by what their id names. */
export type RoomType =
  // the user
  | 'sidebar_base'
  | 'subscribe_base'
  | 'market_base'
  | 'message_profile'
  | 'message_tab'
  // a job
  | 'task_base'
  | 'node_app_base'
  | 'media_task'
  // an app, a conversation
  | 'application_base'
  | 'chatbot'

export type SocketMessage<Data = unknown> = Pick<ApiResponse<Data>, 'code' | 'msg' | 'data'>

/** What the server sends, by event. The data names its job: a listener gets the events of every room. */
export type ServerEvents = {
  notify: TaskNotifyMessage
  account_change: { detailList: CreditBucket[] }
  subscribe_change: PaymentMessage
  not_subscribe_payment: PaymentMessage
  market_assets_reward: RewardRecord
  message_unread_count: { All: number }
  message_toast_count: { All: number; Like: number; Comment: number; Follow: number }
  generate_image: JobResult
  optimize_image: OptimizeResult
  task_digital_avatar: { digitalAvatarResp: { state: 1; taskId: TraceId } }
  mask_image: { path: Folder | ''; images: string[] }
  node_app_finish: JobResult
  node_app_chain: NodeResult
  cut_video: StoredFile
  video_watermark: { type: 'VIDEO_WATERMARK'; watermark: string }
  application_online: { onlineUserCount: number }
  chatbot_message: ChatbotPush
}
export type ServerEvent = keyof ServerEvents

/**
 * `Handler<'application_online'>`, for example, takes a message whose data type is `{
 * onlineUserCount: number }`.
 */
export type Handler<Event extends ServerEvent> = (message: SocketMessage<ServerEvents[Event]>) => void
