/** Where the run button stands. */
export type RunSource =
  | 'appDetail'
  | 'appCard'
  | 'followAppCard'
  | 'postDetail'
  | 'onboard_first'
  | 'task'
  | 'recommend'
  | 'emojiAppGenerateResult'
