/*
 * Draws its children until one of them throws while rendering, then logs the error and shows a
 * fallback instead.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react'
import { LogCategory, logger } from '#/foundation/log/logger'
import { PopupErrorFallback } from './PopupErrorFallback'

/** Keeps a failing popup from taking the others down. */
export class PopupErrorBoundary extends Component<{ children: ReactNode }, { hasFailed: boolean }> {
  override state = { hasFailed: false }

  /**
   * Nothing sets this back, so the fallback stays until the boundary is mounted anew.
   */
  static getDerivedStateFromError() {
    return { hasFailed: true }
  }

  override componentDidCatch(error: Error, info: ErrorInfo) {
    logger.error(LogCategory.GLOBAL, `A popup has failed: ${info.componentStack}`, error)
  }

  override render() {
    return this.state.hasFailed ? <PopupErrorFallback /> : this.props.children
  }
}
