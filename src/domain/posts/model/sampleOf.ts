import type { PostImage } from './postResources'

/** A post's picture and what it was made from, as pairs show an app's samples. */
export const sampleOf = ({ isVideo, url, stillUrl, themeColor, inputs }: PostImage) => ({
  sampleImg: isVideo ? url : stillUrl,
  coverImage: stillUrl,
  themeColor: themeColor ?? '',
  composition: inputs,
})
