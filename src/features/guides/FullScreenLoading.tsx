import { Spinner } from '#/ui-kit/feedback/Spinner'

export function FullScreenLoading() {
  return <Spinner size={32} color="var(--purple-600)" />
}
