import { createContext, type RefObject, use } from 'react'
import type { TitleChange } from '../model/changeItems'

/** What the parts of one app screen share: its run form and the face that is being filled. */
export interface AppFormContextValue {
  /** Place of the chosen face on the group picture. */
  selectIdx: number
  setSelectIdx: (position: number) => void
  /** Id of the chosen face's item. */
  activeFaceId?: string
  setActiveFaceId: (id?: string) => void
  /** Where the form stands, for events. */
  origin: 'detail' | 'half-direct' | 'filter'
  /** Given where the form is built. */
  rename?: (change: TitleChange) => void
  /** The run form's element. */
  appFormRef: RefObject<HTMLDivElement | null>
}

export const AppFormContext = createContext<AppFormContextValue | undefined>(undefined)

/** Nothing outside an `AppFormProvider`. */
export const useAppFormContext = () => use(AppFormContext)
