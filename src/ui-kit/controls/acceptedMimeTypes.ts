/** What the file pickers accept, by kind of media. */
export const ACCEPTED_MIME_TYPES = {
  image: 'image/jpeg,image/jpg,image/png,image/webp',
  /** Tools and avatars. */
  plainImage: 'image/jpeg,image/jpg,image/png',
  video: 'video/mp4',
  faceSwap: 'video/mp4,video/quicktime',
}

export type PickedMedia = keyof typeof ACCEPTED_MIME_TYPES
