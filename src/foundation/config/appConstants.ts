import { i18n, type TextKey } from '#/foundation/i18n/i18n'

declare global {
  interface Window {
    /** Set by testers: runs send their parameters in the old form. */
    disableNodeParam?: boolean
  }
}

export const GENERATE_TIMEOUT_MS = 600_000
export const OPTIMIZE_TIMEOUT_MS = 300_000

/** Versions of form apps that the client can run, and the one it builds. */
export const FORM_VERSIONS = { ALLOW_VERSIONS: [1, 2], LATEST_VERSION: 2 }
/** The same for workflow apps. */
export const NODE_VERSIONS = { ALLOW_VERSIONS: [1, 2], LATEST_VERSION: 2 }

export const isNodeParamEnabled = (): boolean => !window.disableNodeParam
export const isNewDag = (): boolean => true

/** What can be done with a result. */
export enum ResultAction {
  WATERMARK = 'watermark',
  DOWNLOAD = 'download',
  ENHANCE = 'enhance',
  POST = 'post',
  SHARE = 'share',
  MORE = 'more',
}

const resultAction = (iconType: ResultAction, key: TextKey) => ({
  iconType,
  get text() {
    return i18n.get(key)
  },
})

export const RESULT_ACTIONS = {
  [ResultAction.WATERMARK]: resultAction(ResultAction.WATERMARK, 'ResultPage_Watermark_Button'),
  [ResultAction.DOWNLOAD]: resultAction(ResultAction.DOWNLOAD, 'Business_Download_Action'),
  [ResultAction.ENHANCE]: resultAction(ResultAction.ENHANCE, 'ResultPage_Enhance_Button'),
  [ResultAction.POST]: resultAction(ResultAction.POST, 'ResultPage_Post_Button'),
  [ResultAction.SHARE]: resultAction(ResultAction.SHARE, 'Business_Share_Action'),
  [ResultAction.MORE]: resultAction(ResultAction.MORE, 'Business_More_Action'),
}
