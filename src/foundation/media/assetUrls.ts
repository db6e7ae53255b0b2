import { encodeSegment } from '#/foundation/api/path'
import type { ApplicationId } from '#/foundation/api/records/common'
import { env } from '#/foundation/config/env'
import { parseJsonArray } from '#/foundation/util/parseJson'

/** Put before the id of a digital avatar, it gives the path of the picture that a form item takes from it. */
export const DIGITAL_AVATAR_COVER_PATH = 'assets/digital_avatar/origin/cover_image/'

const SHARED_FORM_PATH = 'assets/application/form/'
const HTTPS_IMAGE = /^https:\/\/.*\.(jpg|jpeg|png|gif|bmp|webp)$/i

const TEMPLATED_PATHS = {
  styleImage: (name: string) => `/assets/style/cover_image/${name}`,
  controlNetImage: (name: string) => `/assets/control_net/cover_image/${name}`,
  /** The folder of an app's form pictures. */
  appForm: (appId: ApplicationId) => `/assets/app_${appId}/form/`,
  userAvatar: (name: string) => `/assets/user/image/${name}`,
  flowCanvas: (name: string) => `/assets/canvas/cover_image/${name}`,
}
type TemplatedAsset = keyof typeof TEMPLATED_PATHS

/** Takes the path with its leading slash. Names that are encoded already stay as they are. */
export function withStaticBase(path: string): string {
  const segments = path.split('/').map(segment => encodeSegment(decode(segment)))
  return env.staticBaseUrl + segments.join('/')
}

export function staticUrl(path: string): string {
  return withStaticBase(path.startsWith('/') ? path : `/${path}`)
}

/** For paths with any number of leading slashes. No path gives no address. */
export function joinStaticBase(path: string): string {
  return path && withStaticBase(`/${path.replace(/^\/+/, '')}`)
}

/** A result of an app: a picture or a video. */
export function appImageUrl(appId?: ApplicationId, versionId?: string, name?: string): string {
  if (!appId || !versionId || !name) return ''
  return withStaticBase(`/assets/images/app_${appId}/${versionId}/${name}`)
}

/** A picture in an app's own form. `prefix` is the folder that the form names, if it does. */
export function appFormAssetUrl(appId: ApplicationId, name?: string, prefix?: string): string | undefined {
  if (!name) return undefined
  return withStaticBase(prefix ? `/${prefix}${name}` : `/assets/application/app_${appId}/form/${name}`)
}

export function formAssetUrl(name?: string, prefix = SHARED_FORM_PATH): string | undefined {
  return prefixedAssetUrl(name, prefix)
}

export function prefixedAssetUrl(name?: string, prefix = ''): string | undefined {
  return name ? withStaticBase(`/${prefix}${name}`) : undefined
}

export function templatedAssetUrl(kind: TemplatedAsset, content?: string): string {
  return content ? withStaticBase(TEMPLATED_PATHS[kind](content)) : ''
}

/** Takes the JSON text of a list of names. */
export function styleCoverUrls(names: string): string[] {
  return parseJsonArray<string>(names).map(name => withStaticBase(`/assets/style/cover_image/${name}`))
}

export function digitalAvatarCoverUrl(avatarId: string): string {
  return withStaticBase(`/${DIGITAL_AVATAR_COVER_PATH}${avatarId}`)
}

export function actionTemplateCoverUrl(name: string): string {
  return withStaticBase(`/assets/action-template/cover/${name}`)
}

export function videoTemplateUrl(name: string): string {
  return withStaticBase(`/assets/template/video/rs/${name}`)
}

function isHttpsImageUrl(address: string): boolean {
  return HTTPS_IMAGE.test(address)
}

/** For fields that hold either a whole address or a path. */
export function ensureAbsoluteImageUrl(image?: string): string {
  if (!image) return ''
  return isHttpsImageUrl(image) ? image : withStaticBase(`/${image}`)
}

/** Takes an absolute address. */
export function fileNameOfUrl(address: string): string {
  return address && decode(new URL(address).pathname.split('/').at(-1) ?? '')
}

function decode(text: string): string {
  try {
    return decodeURIComponent(text)
  } catch {
    return text
  }
}
