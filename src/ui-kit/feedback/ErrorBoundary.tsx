/*
 * Catches errors thrown while its children render, reports them and draws a fallback in their
 * place. The fallback receives a reset function through context, and calling it tries the children
 * again.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react'
import { handleReactError } from '#/foundation/pageServices/uncaughtErrors'
import { NotFoundPage } from './NotFoundPage'
import { ResetBoundaryContext } from './ResetBoundaryContext'

interface ErrorBoundaryProps {
  children?: ReactNode
  callback?: (error: Error, info: ErrorInfo) => void
  /** Stands in place of what failed; by default the not-found page. */
  fallback?: ReactNode
}

export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false }

  static getDerivedStateFromError() {
    return { hasFailed: true }
  }

  override componentDidCatch(error: Error, info: ErrorInfo) {
    // A caller's `callback` replaces the usual report; it isn't called in addition to it.
    const { callback = handleReactError } = this.props
    callback(error, info)
  }

  /**
   * An arrow property keeps `this` bound when the fallback calls it, and stays the same function
   * between renders.
   */
  private readonly reset = () => this.setState({ hasFailed: false })

  override render() {
    const { children, fallback = <NotFoundPage /> } = this.props
    // New children alone don't end the failed state; it lasts until `reset` runs or the boundary
    // is mounted anew.
    if (!this.state.hasFailed) return children
    return <ResetBoundaryContext value={this.reset}>{fallback}</ResetBoundaryContext>
  }
}
