import { dataOf } from '#/foundation/api/dataOf'
import type { ApplicationId, FileName } from '#/foundation/api/records/common'
import { uploadApi } from '#/foundation/net/uploadApi'
import type { Size } from '../run/groupPhoto/faceBoxes'
import type { FaceMask } from './drawFaceMasks'
import type { FaceMaskOrder } from './faceMaskWorker'

const MASK_TYPE = 102

export interface FaceMasks {
  /** [x, y, width, height] in pixels of the photo. */
  maskBox: number[][]
  /** The mask of each box. */
  maskUrl: FileName[]
}

/**
 * Makes a mask for each face of an annotation that results of this shape show, and files it under the app. Fails if any of
 * them does.
 */
export async function extractFaceMasks(
  annotationUrl: string,
  appId: ApplicationId,
  shape: Size,
): Promise<FaceMasks> {
  const { width, height } = shape
  const faces = await askWorker([new URL(annotationUrl, location.href).href, { width, height }])
  const maskUrl = await Promise.all(faces.map(({ mask }) => uploadMask(mask, appId)))
  return { maskBox: faces.map(({ box }) => box), maskUrl }
}

async function askWorker(order: FaceMaskOrder): Promise<FaceMask[]> {
  const worker = new Worker(new URL('./faceMaskWorker.ts', import.meta.url), { type: 'module' })
  try {
    return await new Promise((resolve, reject) => {
      worker.onmessage = ({ data }: MessageEvent<FaceMask[] | string>) =>
        typeof data === 'string' ? reject(new Error(data)) : resolve(data)
      worker.onerror = () => reject(new Error('The worker for face masks could not be loaded'))
      worker.postMessage(order)
    })
  } finally {
    worker.terminate()
  }
}

async function uploadMask(mask: Blob, appId: ApplicationId): Promise<FileName> {
  const files = [new File([mask], 'mask.png', { type: mask.type })]
  const reply = await uploadApi.uploadImages({ files, appId, type: MASK_TYPE, recent: false })
  return dataOf(reply).fileNames[0]
}
