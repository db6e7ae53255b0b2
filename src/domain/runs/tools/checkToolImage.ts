/*
 * Decides from a picture's pixels and a file's bytes whether a tool takes it, and words the
 * refusal for the user. Both checks return undefined for a picture that passes and an error
 * otherwise, without throwing, so a caller can chain them with `??`. A limit that a tool does not
 * name counts as no limit.
 */
import { type PictureLimits, type StudioTool, studioToolLimits } from '#/domain/runs/model/studioTools'
import { i18n } from '#/foundation/i18n/i18n'

const MIB = 1024 * 1024

/** Why a tool doesn't take a picture; `msg` is for the user. A refusal by the server has the same shape. */
export type ToolImageError = { code: number; msg: string }

export enum ToolImageErrorCode {
  /** A background that cannot be read. */
  Unreadable = -1,
  TooHeavy = 20201,
  TooLarge = 20203,
  TooSmall = 20204,
}

type Size = Pick<HTMLImageElement, 'width' | 'height'>

export function checkImageResolution({ width, height }: Size, tool: StudioTool): ToolImageError | undefined {
  const { minWHLimit = 0, maxWHLimit = Number.POSITIVE_INFINITY }: Partial<PictureLimits> =
    studioToolLimits[tool] ?? {}
  // The shorter side meets the minimum and the longer one the maximum, so orientation makes no
  // difference. With a minimum of 32, 20 by 400 fails on its 20.
  if (Math.min(width, height) < minWHLimit) {
    const msg = i18n.get('Common_Image_Resolution_Small_Error_Toast', { number: String(minWHLimit) })
    return { code: ToolImageErrorCode.TooSmall, msg }
  }
  if (Math.max(width, height) > maxWHLimit) {
    const msg = i18n.get('Common_Image_Resolution_Large_Error_Toast', { number: String(maxWHLimit) })
    return { code: ToolImageErrorCode.TooLarge, msg }
  }
}

export function checkImageFileSize({ size }: File, tool: StudioTool): ToolImageError | undefined {
  return size > sizeLimitOf(tool) ? tooHeavy(tool) : undefined
}

export function tooHeavy(tool: StudioTool): ToolImageError {
  // The limit is kept in bytes but told in MiB: 10,485,760 reads as 10.
  const msg = i18n.get('Common_Image_Size_Large_Error_Toast', { number: sizeLimitOf(tool) / MIB })
  return { code: ToolImageErrorCode.TooHeavy, msg }
}

const sizeLimitOf = (tool: StudioTool) => studioToolLimits[tool]?.sizeLimit ?? Number.POSITIVE_INFINITY
