import { type ReactNode, Suspense, use, useState } from 'react'
import type { ScreenLoader } from './createScreenLoader'

function ScreenView({ view, screenProps }: { view: ReturnType<ScreenLoader['read']>; screenProps: object }) {
  const View = use(view)
  return <View {...screenProps} />
}

interface LazyScreenProps {
  loader: ScreenLoader
  screenProps?: object
  /** While its code is on the way. */
  fallback: ReactNode
  /** Comes with the screen. */
  children?: ReactNode
}

/** Draws a screen as soon as its code is here. */
export function LazyScreen({ loader, screenProps = {}, fallback, children }: LazyScreenProps) {
  const [view] = useState(() => loader.read())
  return (
    <Suspense fallback={fallback}>
      <ScreenView view={view} screenProps={screenProps} />
      {children}
    </Suspense>
  )
}
