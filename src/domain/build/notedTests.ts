import type { ApplicationId, Id, Ms, TraceId } from '#/foundation/api/records/common'
import type { NodeResult } from '#/foundation/api/records/tasks'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { TEST_RUN } from '#/foundation/storage/localKeys'

/** What takes longer has failed. */
export const TEST_LIMIT_S = 600

/** A test run that was sent, whether or not its answer has come. */
export interface NotedTest {
  appId: ApplicationId
  versionId: Id
  since: Ms
  /** Of the works that were there before. Nothing if they weren't known: then a lost answer stays lost. */
  known?: TraceId[]
  /** What the user had before it was sent. */
  credits: number
  task?: TraceId
  /** What the nodes of a workflow have told so far. The server says it once. */
  nodes?: NodeReport[]
}

interface NodeReport {
  code: number
  data: NodeResult
}

const keyOf = (appId: ApplicationId) => `${TEST_RUN}_${appId}`

/** The test runs of this browser. They were paid for: they outlive the tab, which an editor has for itself. */
export const notedTests = {
  note(test: NotedTest): void {
    try {
      encryptedLocalStorage.setItem(keyOf(test.appId), test, TEST_LIMIT_S)
    } catch {
      // Without it, only the works of the app know the result after a reload.
    }
  },
  find: (appId: ApplicationId) => encryptedLocalStorage.getItem<NotedTest>(keyOf(appId)),
  noteNode(appId: ApplicationId, report: NodeReport): void {
    const test = notedTests.find(appId)
    const { nodeId, traceId } = report.data
    if (test?.task !== traceId) return
    const others = (test.nodes ?? []).filter(({ data }) => data.nodeId !== nodeId)
    notedTests.note({ ...test, nodes: [...others, report] })
  },
  drop: (appId: ApplicationId) => encryptedLocalStorage.removeItem(keyOf(appId)),
}
