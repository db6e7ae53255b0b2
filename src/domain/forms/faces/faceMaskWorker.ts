import { drawFaceMasks } from './drawFaceMasks'

/** What the page asks for, once. */
export type FaceMaskOrder = Parameters<typeof drawFaceMasks>

self.onmessage = async ({ data }: MessageEvent<FaceMaskOrder>) => {
  const masks = await drawFaceMasks(...data).catch(error => String(error))
  postMessage(masks)
}
