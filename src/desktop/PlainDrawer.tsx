import type { ComponentType, ReactElement } from 'react'

export interface PlainDrawerProps {
  /** A view that is drawn already, or one that takes `compProps`. */
  content: ReactElement | ComponentType
  compProps?: object
}

export function PlainDrawer({ content, compProps }: PlainDrawerProps) {
  if (typeof content !== 'function') return content
  const Content = content
  return <Content {...compProps} />
}
