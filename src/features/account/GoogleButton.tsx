/*
 * Shows the button for signing in with Google; the sign-in itself is left to the caller, who
 * passes the click handler and the busy state.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'

const SIGN_PX = 18

export function GoogleButton({ isBusy, onClick }: { isBusy: boolean; onClick: () => void }) {
  return (
    <Button
      type="outline"
      size="large"
      block
      icon={<GoogleSign size={SIGN_PX} />}
      loading={isBusy}
      onClick={onClick}
    >
      {i18n.get('Login_ContinueWithGoogle_Aciton')}
    </Button>
  )
}

/** Google's sign in its own four colours, as its makers ask for on sign-in buttons. */
function GoogleSign({ size }: { size: number }) {
  // Three arcs form the open ring, and the last path adds the bar with the rest of the curve.
  // Hidden from screen readers, as the button's text already names it.
  return (
    <svg width={size} height={size} viewBox="0 0 24 24" fill="none" strokeWidth="4.4" aria-hidden="true">
      <path stroke="#ea4335" d="M4.6 7.9A8.5 8.5 0 0 1 18.3 6.3" />
      <path stroke="#fbbc05" d="M4.7 16.3A8.5 8.5 0 0 1 4.7 7.7" />
      <path stroke="#34a853" d="M18 18A8.5 8.5 0 0 1 4.6 16.1" />
      <path stroke="#4285f4" d="M12.2 12H20.5A8.5 8.5 0 0 1 17.8 18.2" />
    </svg>
  )
}
