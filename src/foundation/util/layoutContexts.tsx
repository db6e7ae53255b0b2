import { createContext, type ReactNode, useContext } from 'react'

const InPopupContext = createContext<string | boolean>(false)
const ScreenWidthContext = createContext<number | undefined>(undefined)

export function InPopupProvider({ id = true, children }: { id?: string | true; children: ReactNode }) {
  return <InPopupContext value={id}>{children}</InPopupContext>
}

/** The id of the popup around a view, true when it has none, false outside of popups. */
export function useInPopup(): string | boolean {
  return useContext(InPopupContext)
}

/** For a screen that stands in a column of a wide window. */
export function ScreenWidthProvider({ value, children }: { value: number; children: ReactNode }) {
  return <ScreenWidthContext value={value}>{children}</ScreenWidthContext>
}

/** How wide a picture is that fills the screen's width, before anything can be measured. */
export function useScreenWidth(): number {
  return useContext(ScreenWidthContext) ?? window.innerWidth
}
