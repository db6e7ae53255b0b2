import { i18n } from '#/foundation/i18n/i18n'
import { MobileButton } from '#/ui-kit/controls/MobileButton'
import { GoogleSign } from './GoogleSign'

const SIGN_PX = 18

export function GoogleButton({ isBusy, onClick }: { isBusy: boolean; onClick: () => void }) {
  return (
    <MobileButton
      type="outline"
      size="large"
      block
      icon={<GoogleSign size={SIGN_PX} />}
      loading={isBusy}
      onClick={onClick}
    >
      {i18n.get('Login_ContinueWithGoogle_Aciton')}
    </MobileButton>
  )
}
