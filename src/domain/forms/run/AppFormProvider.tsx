/*
 * Hands down two contexts, the store with the answers and the state that inputs share beside it,
 * such as the selected index, the active face and a ref for the form, all kept for as long as the
 * provider stays mounted.
 */
import { type ReactNode, useRef, useState } from 'react'
import { AppFormContext, type AppFormContextValue } from './appFormContext'
import { RunFormContext, type RunFormStore } from './useRunForm'

interface AppFormProviderProps {
  /** Holds the answers. */
  form: RunFormStore
  origin: AppFormContextValue['origin']
  rename?: AppFormContextValue['rename']
  children: ReactNode
}

/** Goes around a run form and everything that works with it. */
export function AppFormProvider({ form, origin, rename, children }: AppFormProviderProps) {
  const [selectIdx, setSelectIdx] = useState(0)
  // Undefined until a face is made active.
  const [activeFaceId, setActiveFaceId] = useState<string>()
  const appFormRef = useRef<HTMLDivElement>(null)
  return (
    <RunFormContext value={form}>
      <AppFormContext
        value={{ selectIdx, setSelectIdx, activeFaceId, setActiveFaceId, origin, rename, appFormRef }}
      >
        {children}
      </AppFormContext>
    </RunFormContext>
  )
}
