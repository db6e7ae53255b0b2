import { brandConfig } from '#/foundation/config/brandConfig'
import { httpClient } from '#/foundation/net/httpClient'
import type { Id, TraceId } from './records/common'
import type { GenerateParams, NodeParams, RunBody, VideoSpecs } from './records/runs'
import type { Reply } from './reply'

const GENERATE_TIMEOUT_MS = 600_000
const ENHANCE_TIMEOUT_MS = 300_000

type Run = (GenerateParams | NodeParams) & Pick<RunBody, 'postParam'> & { videoSpecs?: VideoSpecs }

/** Requests that make a task. Each answers its trace id. */
export const runApi = {
  generate: (run: Run): Reply<TraceId> =>
    httpClient.post({
      url: '/api/resources/v1/images/generate',
      data: { ...run, async: true, newDag: true, appOrigin: brandConfig.appOrigin },
      config: { timeout: GENERATE_TIMEOUT_MS },
    }),

  /** Makes a sharper copy of a picture. Builders try their apps out: what they make stays among themselves. */
  enhance: (imageId: Id): Reply<TraceId> =>
    httpClient.post({
      url: location.pathname.includes('/build')
        ? '/api/resources/v1/images/test/optimize'
        : '/api/resources/v1/images/optimize',
      data: { imageId, async: true, newDag: true, appOrigin: brandConfig.appOrigin },
      config: { timeout: ENHANCE_TIMEOUT_MS },
    }),

  /** Runs the task of this trace again. */
  retry: (traceId: TraceId): Reply<TraceId> =>
    httpClient.post({ url: '/api/resources/v1/images/retry', data: { traceId } }),
}
