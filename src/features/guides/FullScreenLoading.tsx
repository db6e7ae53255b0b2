/*
 * Shows a spinner, with the loading text in a heading kept out of sight.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { Spinner } from '#/ui-kit/feedback/Spinner'

export function FullScreenLoading() {
  return (
    <>
      <h2 hidden>{i18n.get('Common_loading_text')}</h2>
      <Spinner size={32} color="var(--purple-600)" />
    </>
  )
}
