import type { Id, Ms, TraceId } from '#/foundation/api/records/common'
import type { ResultImage, Task } from '#/foundation/api/records/tasks'
import type { ParamEntry, SimpleParam } from './creationParams'
import { TaskState, TaskType } from './taskTypes'

/** A task may come with less than the server's record: a feed knows only its picture. */
export type TaskJson = Partial<Task> & Partial<Record<'preference' | 'isVideo', boolean>>

/** A run of an app or a tool. A changed task is a new record. */
export abstract class BaseTask implements Task {
  id: Id = ''
  traceId: TraceId = ''
  tranceId: TraceId = ''
  type = TaskType.GENERATE
  state = TaskState.FINISH
  /** 1 once the user has seen the finished task. */
  readState: 0 | 1 = 0
  images: ResultImage[] = []
  preference = false
  existsFeedback = false
  isVideo = false
  /** Estimated seconds; `originProcessTime` is the estimate before a speed-up. */
  processTime = 0
  originProcessTime = 0
  startDate?: Ms
  respCode?: { code: number; msg: string }

  #simpleParams = new WeakMap<ResultImage, SimpleParam>()
  #wholeParams = new WeakMap<ResultImage, ParamEntry[]>()

  constructor(json: TaskJson) {
    // Fields that this client doesn't know are kept, but never over the operations below.
    const operations = Object.getPrototypeOf(this)
    const fields = Object.entries(json).filter(([key, value]) => !(key in operations) && value != null)
    Object.assign(this, Object.fromEntries(fields))
  }

  get isSuccess() {
    return this.state === TaskState.FINISH
  }
  get isDone() {
    return this.isSuccess || this.state === TaskState.FAILURE
  }
  get isPending() {
    return this.state === TaskState.GOING || this.state === TaskState.WAIT
  }

  /** The file itself, picture or video. This and the addresses below are empty until the task has succeeded. */
  abstract getUrl(image?: ResultImage): string
  /** The picture to show. */
  abstract getImageUrl(image?: ResultImage): string
  abstract getVideoUrl(image?: ResultImage): string
  abstract getWatermarkUrl(image?: ResultImage): string
  /** The id under which downloads are counted. */
  abstract get appId(): string | undefined
  abstract get isVideoResult(): boolean

  protected abstract readSimpleParam(image: ResultImage): SimpleParam
  protected abstract readWholeParam(image: ResultImage): ParamEntry[]

  /** The inputs of the run, read back from the picture. */
  parseSimpleParam(image = this.images[0]): SimpleParam {
    if (!image) return { images: [], texts: [] }
    return remember(this.#simpleParams, image, () => this.readSimpleParam(image))
  }

  /** The same, one entry for each input. */
  parseWholeParam(image = this.images[0]): ParamEntry[] {
    if (!image) return []
    return remember(this.#wholeParams, image, () => this.readWholeParam(image))
  }
}

/** Lists ask at every render; records never change, so the first answer holds. */
function remember<T>(answers: WeakMap<ResultImage, T>, image: ResultImage, read: () => T) {
  const known = answers.get(image)
  if (known) return known
  const answer = read()
  answers.set(image, answer)
  return answer
}
