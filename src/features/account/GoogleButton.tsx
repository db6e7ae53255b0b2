import { i18n } from '#/foundation/i18n/i18n'
import { Button } from '#/ui-kit/controls/Button'
import { GoogleSign } from './GoogleSign'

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
