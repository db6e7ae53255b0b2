/*
 * Shows the avatar that the form holds and opens the list to pick another: in a popover, or
 * through the popup stack in the phone look. A pick is written to the form's avatar item and to
 * the pictures that refer to it. The user's avatars live in the user store; when the picked one
 * was still being made, its entry there is watched, and the avatar is picked again once it is
 * ready.
 */
import { useEffect, useEffectEvent, useState } from 'react'
import { loadDigitalAvatars } from '#/account/loadDigitalAvatars'
import { openLoginWithReason } from '#/account/requireLogin'
import { useIsLogin, useUserStore } from '#/account/useUserStore'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { collectRefIds } from '#/domain/forms/model/referringItems'
import type { DigitalAvatar } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { DIGITAL_AVATAR_COVER_PATH, digitalAvatarCoverUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { Toast } from '#/foundation/util/Toast'
import { openStack, popStack } from '#/navigation/popupStack'
import { Popover } from '#/ui-kit/controls/Popover'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { createLazyComponent } from '#/ui-kit/lazy/createLazyComponent'
import { PictureBadge } from '#/ui-kit/media/PictureBadge'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import { FormItemCard } from '../FormItemCard'
import { useFormLook } from '../formLook'
import { useRunForm } from '../useRunForm'
import styles from './DigitalAvatarChooser.module.css'
import type { DigitalAvatarSelectorProps } from './DigitalAvatarSelector'
import { followAvatars } from './followAvatars'

const TILE_PX = 100
const WIDE_TILE_PX = 132

const Selector = createLazyComponent<DigitalAvatarSelectorProps>(() =>
  import('./DigitalAvatarSelector').then(m => ({ default: m.DigitalAvatarSelector })),
)

interface DigitalAvatarChooserProps {
  data: FormItemOf<'digital'>
  isMissing?: boolean
  className?: string
}

/** The input for one of the user's avatars. */
export function DigitalAvatarChooser({ data, isMissing, className }: DigitalAvatarChooserProps) {
  // Taken whole, without a selector, because `select` reads the form through `getState` when it is
  // called.
  const store = useRunForm()
  const isLogin = useIsLogin()
  const [isOpened, setIsOpened] = useState(false)
  const { id: avatarId, state } = data.avatarInfo
  const isOnPhone = useFormLook() === 'phone'
  const size = isOnPhone ? TILE_PX : WIDE_TILE_PX

  useEffect(() => {
    // An empty list may just mean that nothing was loaded yet. The phone look needs this early
    // load, since `open` refuses an empty list there.
    if (!useUserStore.getState().digitalAvatars.length) void loadDigitalAvatars()
  }, [])

  // Nothing can be made with one that is still being made.
  useEffect(() => {
    if (state === 0) void followAvatars()
  }, [state])
  // The entry in the user's list. The form has its own copy from the time of the pick, and that
  // copy does not change when the list is loaded again.
  const known = useUserStore(({ digitalAvatars }) => digitalAvatars.find(({ id }) => id === avatarId))
  const showReady = useEffectEvent(() => {
    // The copy in the form says 0 while the list already says 1: picking the list's entry brings
    // the form and the referring pictures up to date. The form's state is then 1, so this does not
    // repeat.
    if (state === 0 && known?.state === 1) select(known)
  })
  useEffect(() => showReady(), [known])

  /** Pictures that refer to the avatar get its picture; without an avatar they are empty again. */
  function select(avatar?: DigitalAvatar) {
    // Read at the time of the call: a popup can hold on to this function from an earlier render,
    // while the form has changed since.
    const { formNode, changeFormNode } = store.getState()
    const item = formNode.find(({ type }) => type === 'digital')
    if (!item) return
    // An empty object, not undefined, stands for no avatar, since the render reads `id` and
    // `state` from it.
    changeFormNode({ id: item.id, avatarInfo: avatar ?? {} })
    const picture = { imgData: avatar?.originImage ?? '', path: avatar ? DIGITAL_AVATAR_COVER_PATH : '' }
    for (const id of collectRefIds(formNode)) changeFormNode({ id, ...picture })
  }

  function open() {
    // Signing in comes first. The press ends here and has to be made again afterwards.
    if (!isLogin) return openLoginWithReason('none')
    if (!isOnPhone) {
      setIsOpened(true)
      return
    }
    // The phone look answers an empty list with a hint. The popover opens all the same, and the
    // selector shows its own empty state there.
    if (!useUserStore.getState().digitalAvatars.length) {
      Toast.info(i18n.get('NoDigitalAvatar_Tooltip'))
      return
    }
    setIsOpened(true)
    openStack(PopupId.DigitalPopup, {
      chosenId: avatarId,
      close: () => popStack(PopupId.DigitalPopup),
      onSelect: select,
    })
  }

  // Both looks use the same tile; in the wide one it is also the child to which the popover
  // belongs.
  const tile = avatarId ? (
    <PictureTile
      src={cdnImageUrl(digitalAvatarCoverUrl(avatarId), { resize: '300' })}
      size={size}
      isChosen={isOpened}
      className={state === 0 ? styles.pending : undefined}
      aria-label={i18n.get('Build_BuildPage_Choose_Action')}
      onClick={open}
    >
      <PictureBadge className={styles.change}>
        <SvgIcon icon="base-change" size={14} />
      </PictureBadge>
    </PictureTile>
  ) : (
    <PictureTile size={size} className={TrackClickClass.LOGIN_DIGITAL} onClick={open}>
      <SvgIcon icon="base-plus" size={24} />
      {i18n.get('Build_BuildPage_Choose_Action')}
    </PictureTile>
  )
  return (
    <FormItemCard title={data.title} titleOf={data} isMissing={isMissing} className={className}>
      {isOnPhone ? (
        tile
      ) : (
        <Popover
          trigger="click"
          scroll
          aria-label={i18n.get('Build_BuildPage_AllDigitalAvatar_Title')}
          popupVisible={isOpened}
          // The tile opens it, once somebody is signed in.
          onVisibleChange={isVisible => isVisible || setIsOpened(false)}
          popup={() => (
            <div className={styles.choice}>
              <Selector chosenId={avatarId} close={() => setIsOpened(false)} onSelect={select} />
            </div>
          )}
        >
          {tile}
        </Popover>
      )}
    </FormItemCard>
  )
}
