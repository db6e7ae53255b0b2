import { type ReactNode, Suspense, use, useState } from 'react'
import type { ScreenLoader } from './createScreenLoader'

function ScreenView({
  source,
  screenProps,
}: {
  source: ReturnType<ScreenLoader['read']>
  screenProps: object
}) {
  const View = 'view' in source ? source.view : use(source.promise)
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
  const [source] = useState(() => loader.read())
  return (
    <Suspense fallback={fallback}>
      <ScreenView source={source} screenProps={screenProps} />
      {children}
    </Suspense>
  )
}
