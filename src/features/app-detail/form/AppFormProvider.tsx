/*
 * Holds the state that the parts of one run form share, and hands it down through
 * `AppFormContext`. Each provider has its own state, so two forms on one screen do not mix.
 */
import { type ReactNode, useRef, useState } from 'react'
import { AppFormContext, type AppFormContextValue } from './appFormContext'

interface AppFormProviderProps {
  origin: AppFormContextValue['origin']
  isPrefilled?: boolean
  children: ReactNode
}

/** Goes around a run form and everything that works with it. */
export function AppFormProvider({ origin, isPrefilled = false, children }: AppFormProviderProps) {
  const [selectIdx, setSelectIdx] = useState(0)
  const [activeFaceId, setActiveFaceId] = useState<string>()
  // Filled by `LazyAppForm`, which passes it to the form as its `ref`; null until then.
  const appFormRef = useRef<HTMLDivElement>(null)
  return (
    <AppFormContext
      value={{ selectIdx, setSelectIdx, activeFaceId, setActiveFaceId, origin, appFormRef, isPrefilled }}
    >
      {children}
    </AppFormContext>
  )
}
