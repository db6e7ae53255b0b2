/*
 * Chooses title and description by whether there is a name: with "Bo" they speak of Bo, with an
 * empty string they take the wording for oneself. The button removes the dialog from the stack by
 * its popup id.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { DialogContent } from '#/ui-kit/feedback/DialogContent'

/**
 * The opener passes both values; the dialog fetches nothing itself.
 */
export interface LikeInfoProps {
  /** Empty on the user's own profile. */
  username: string
  /**
   * Put into the title as it is, in both wordings.
   */
  count: number
}

/** Explains the number of hearts on a profile. */
export function LikeInfo({ username: name, count }: LikeInfoProps) {
  // The same test on `name` decides title and text, so the two cannot disagree.
  return (
    <DialogContent
      title={
        name
          ? i18n.get('Profile_Likes_Info_Title', { name, count })
          : i18n.get('Profile_Likes_Info_Title_Self', { count })
      }
      actions={
        <Button size="large" block onClick={() => popStack(PopupId.LikeInfo)}>
          {i18n.get('Profile_Likes_Info_Comfirm')}
        </Button>
      }
    >
      {i18n.get(name ? 'Profile_Likes_Info_Desc' : 'Profile_Likes_Info_Desc_Self')}
    </DialogContent>
  )
}
