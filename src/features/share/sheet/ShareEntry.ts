import type { RefObject } from 'react'
import type { ShareDetail } from '#/domain/share/shareRecords'
import type { IconSource } from '#/ui-kit/icons/SvgIcon'

export enum SharePlatform {
  Whatsapp = 'Whatsapp',
  Telegram = 'Telegram',
  Messenger = 'Messenger',
  Instagram = 'Instagram',
  Facebook = 'Facebook',
  TikTok = 'Tiktok',
  More = 'More',
}

export enum ShareAction {
  Download = 'download',
  CopyLink = 'copy link',
  GenPoser = 'generate post',
}

export enum ManageAction {
  Report = 'report',
  Delete = 'delete',
}

/** What an entry gets to work with. */
export interface ShareEntryData extends ShareDetail {
  inPoster: boolean
  /** The poster's card, where there is one. */
  cardRef: RefObject<HTMLElement | null>
}

/** Something to press in the share sheet or below a poster. */
export interface ShareEntry {
  /** Also what events call it. */
  type: string
  getLabel: () => string
  icon: IconSource
  run: (data: ShareEntryData) => void | Promise<void>
}
