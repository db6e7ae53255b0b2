import { TaskType } from './taskTypes'

const MIB = 1024 * 1024

/** The id of a studio tool. It is also its name in requests, analytics and banner links. */
export enum StudioTool {
  FaceSwap = 'FACESWAP',
  CustomFaceSwap = 'CUSTOM_FACESWAP',
  CutOutPro = 'SEGMENT',
  ClearPic = 'ENHANCE_RESOLUTION',
  OldPicColor = 'RECOLOR',
  AiBackground = 'CHANGE_BACKGROUND',
  AiBackgroundSegment = 'CHANGE_BACKGROUND_SEGMENT',
  OrvoEmoji = 'EMOJI',
  VideoGenerate = 'GENERATE_VIDEO',
  IDPhoto = 'ID_PHOTO',
  DressUp = 'DRESS_UP',
  StayTuned = 'STAY_TUNED',
  AiVideo = 'SIMPLE_GENERATE_VIDEO',
  VideoEnhanceResolution = 'VIDEO_ENHANCE_RESOLUTION',
}

/** Tools that take a picture of the user's own, and nothing else. */
const PHOTO_TOOLS = [
  StudioTool.CutOutPro,
  StudioTool.ClearPic,
  StudioTool.OldPicColor,
  StudioTool.AiBackground,
  StudioTool.AiBackgroundSegment,
] as const
export type PhotoTool = (typeof PHOTO_TOOLS)[number]

/** Links and stored runs name tools as text. */
export const isPhotoTool = (tool: string): tool is PhotoTool =>
  (PHOTO_TOOLS as readonly string[]).includes(tool)

export type PictureLimits = {
  /** Bytes of the largest file. */
  sizeLimit: number
  /** Pixels of the smallest and largest side. */
  minWHLimit: number
  maxWHLimit: number
}

/** What a picture must meet before a tool runs on it. A tool without limits takes no picture of its own. */
export const studioToolLimits: Partial<Record<StudioTool, PictureLimits>> = {
  [StudioTool.FaceSwap]: { sizeLimit: 40 * MIB, minWHLimit: 32, maxWHLimit: 2048 },
  [StudioTool.CutOutPro]: { sizeLimit: 40 * MIB, minWHLimit: 32, maxWHLimit: 10_000 },
  [StudioTool.ClearPic]: { sizeLimit: 10 * MIB, minWHLimit: 32, maxWHLimit: 2048 },
  [StudioTool.OldPicColor]: { sizeLimit: 10 * MIB, minWHLimit: 32, maxWHLimit: 2048 },
  [StudioTool.AiBackgroundSegment]: {
    sizeLimit: 40 * MIB,
    minWHLimit: 32,
    maxWHLimit: Number.POSITIVE_INFINITY,
  },
  [StudioTool.AiBackground]: { sizeLimit: 40 * MIB, minWHLimit: 0, maxWHLimit: Number.POSITIVE_INFINITY },
}

/** The tool that a task belongs to; runs of image and workflow apps belong to none. */
export const taskTypeToTool: Partial<Record<TaskType, StudioTool>> = {
  [TaskType.VIDEO_GENERATE]: StudioTool.VideoGenerate,
  [TaskType.FACE_SWAP_NEW]: StudioTool.FaceSwap,
  [TaskType.SEGMENT]: StudioTool.CutOutPro,
  [TaskType.CHANGE_BACKGROUND]: StudioTool.AiBackground,
  [TaskType.RECOLOR]: StudioTool.OldPicColor,
  [TaskType.ENHANCE_RESOLUTION]: StudioTool.ClearPic,
  [TaskType.VIDEO_SWAP_GENERATE]: StudioTool.FaceSwap,
  [TaskType.CHANGE_BACKGROUND_SEGMENT]: StudioTool.AiBackgroundSegment,
  [TaskType.SIMPLE_GENERATE_VIDEO]: StudioTool.AiVideo,
  [TaskType.VIDEO_ENHANCE_RESOLUTION]: StudioTool.VideoEnhanceResolution,
}
