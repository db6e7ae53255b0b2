import type { ResultImage } from '#/foundation/api/records/tasks'
import type { LiveApp } from '../liveApps'

/** The app that made a picture, as far as the picture knows it. Tools are none. */
export const appOfResult = (image?: Pick<ResultImage, 'pubId' | 'appInfo'>): LiveApp | undefined =>
  image?.pubId ? { ...image.appInfo, id: image.pubId } : undefined
