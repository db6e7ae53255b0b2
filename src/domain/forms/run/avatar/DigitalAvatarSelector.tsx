/*
 * Lists the user's avatars from the user store and lets one be picked or, in delete mode, deleted.
 * A deletion first asks the server which apps use the avatar. The answer decides what replaces the
 * list: the names of those apps with only a way back, or a question that leads to the request.
 * After a deletion the form lets go of the avatar if it held it, and the avatars are loaded again.
 */
import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { digitalAvatarApi } from '#/foundation/api/digitalAvatarApi'
import type { Id } from '#/foundation/api/records/common'
import type { DigitalAvatar } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { Toast } from '#/foundation/util/Toast'
import { Button } from '#/ui-kit/controls/Button'
import { EmptyState } from '#/ui-kit/feedback/EmptyState'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { toastTexts } from '#/ui-kit/feedback/toastTexts'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { PictureTile } from '#/ui-kit/media/PictureTile'
import { AvatarTile } from './AvatarTile'
import styles from './DigitalAvatarSelector.module.css'
import { followAvatars } from './followAvatars'

export interface DigitalAvatarSelectorProps {
  /** The avatar that the form holds. */
  chosenId?: Id
  close: () => void
  /** Gets the picked avatar, and nothing when the form's avatar was deleted. */
  onSelect: (avatar?: DigitalAvatar) => void
}

type UsingApp = { id: Id; name: string }

/** The user's avatars: one is picked for the form, or deleted when no app needs it. */
export function DigitalAvatarSelector({ chosenId, close, onSelect }: DigitalAvatarSelectorProps) {
  const avatars = useUserStore(state => state.digitalAvatars)
  // Counts only while the list is empty: it tells a list that is still loading from one without
  // avatars. Avatars already in the store are shown at once.
  const [isLoading, setIsLoading] = useState(true)
  const [mode, setMode] = useState<'add' | 'delete'>('add')
  // Together with `usingApps` this decides what is drawn. No avatar here means the list; an avatar
  // without an answer means the list with a spinner on its badge; an empty answer means the
  // question, and a filled one the apps.
  const [pendingDelete, setPendingDelete] = useState<DigitalAvatar>()
  /** Nothing while the server is asked which apps need the avatar. */
  const [usingApps, setUsingApps] = useState<UsingApp[]>()
  const [isDeleting, setIsDeleting] = useState(false)

  useEffect(() => {
    // Avatars that are still being made are followed too, so their tiles change in the open list
    // when they are ready.
    void followAvatars().then(() => setIsLoading(false))
  }, [])

  function pick(avatar: DigitalAvatar) {
    // The form gets the avatar before the list closes.
    onSelect(avatar)
    close()
  }

  async function checkUse(avatar: DigitalAvatar) {
    // One at a time: the answer would be taken for that of another avatar.
    if (pendingDelete) return
    setPendingDelete(avatar)
    setUsingApps(undefined)
    // If the apps are not known, the server decides when it is asked to delete.
    setUsingApps(await listUsingApps(avatar.id))
  }

  // Both go together: an answer left behind would be taken for that of the next avatar.
  function endDelete() {
    setPendingDelete(undefined)
    setUsingApps(undefined)
  }

  async function deleteAvatar({ id }: DigitalAvatar) {
    setIsDeleting(true)
    // A failed request and a reply with a code other than 0 both count as not deleted, so the code
    // below has one case to handle.
    const isDeleted = await digitalAvatarApi.deleteDigitalAvatar(id).then(
      ({ code }) => code === 0,
      () => false,
    )
    setIsDeleting(false)
    // The avatar stays pending, so the question remains open and the user can try again or cancel.
    if (!isDeleted) {
      Toast.error(toastTexts.Build_DeleteAvatar_Toast())
      return
    }
    // Called without an avatar, this empties the form's avatar. For any other avatar the form is
    // left alone.
    if (id === chosenId) onSelect()
    endDelete()
    void followAvatars()
  }

  // Leads back to the list from both sheets. It is disabled during the request, so the question
  // stays until the outcome is known.
  const cancelButton = (
    <Button type="function" size="large" disabled={isDeleting} onClick={endDelete}>
      {i18n.get('Common_Cancel_Action')}
    </Button>
  )

  // Apps that use the avatar end the deletion here: this sheet has no delete button.
  if (pendingDelete && usingApps?.length) {
    return (
      <div className={styles.sheet}>
        <SheetHeader title={i18n.get('DigitalAvatar_InUse_Title')} onClose={close} />
        <p className={styles.text}>{i18n.get('DigitalAvatar_InUse_Desc')}</p>
        <ul className={styles.apps}>
          {usingApps.map(({ id, name }) => (
            <li key={id}>
              <SvgIcon icon="base-apps" size={20} />
              {name}
            </li>
          ))}
        </ul>
        <div className={styles.actions}>{cancelButton}</div>
      </div>
    )
  }

  // An empty array is truthy, so this means that the answer came and named no apps. While the
  // answer is undefined, the list below stays.
  if (pendingDelete && usingApps) {
    return (
      <div className={styles.sheet}>
        <SheetHeader title={i18n.get('Build_BuildPage_DeleteConfirmation_Title')} onClose={close} />
        <p className={styles.text}>{i18n.get('Delete_App_Describe')}</p>
        <AvatarTile avatar={pendingDelete} isChosen={pendingDelete.id === chosenId} />
        <div className={styles.actions}>
          {cancelButton}
          <Button type="danger" size="large" loading={isDeleting} onClick={() => deleteAvatar(pendingDelete)}>
            {i18n.get('Common_Delete_Action')}
          </Button>
        </div>
      </div>
    )
  }

  return (
    <div className={styles.sheet}>
      <SheetHeader title={i18n.get('Build_BuildPage_AllDigitalAvatar_Title')} onClose={close} />
      {isLoading && avatars.length === 0 && <Spinner className={styles.loading} />}
      {!isLoading && avatars.length === 0 && (
        <EmptyState detail={i18n.get('NoDigitalAvatar_Tooltip')} hasButton={false} imageSize={104} />
      )}
      {avatars.length > 0 && (
        <div className={styles.avatars}>
          {avatars.map(avatar => (
            <AvatarTile
              key={avatar.id}
              avatar={avatar}
              isChosen={avatar.id === chosenId}
              isDeleteMode={mode === 'delete'}
              isChecked={avatar.id === pendingDelete?.id}
              onPick={() => pick(avatar)}
              onDelete={() => checkUse(avatar)}
            />
          ))}
          <div className={styles.cell}>
            <PictureTile
              aria-label={i18n.get(
                mode === 'add' ? 'Common_Delete_Action' : 'Build_BuildPage_AddDigitalAvatar_Done_Action',
              )}
              onClick={() => setMode(mode === 'add' ? 'delete' : 'add')}
            >
              <SvgIcon icon={mode === 'add' ? 'base-delete' : 'base-check'} size={24} />
            </PictureTile>
          </div>
        </div>
      )}
    </div>
  )
}

/**
 * A failed request, another code and a missing list all give an empty array. The caller therefore
 * always gets an answer and goes on to the question, instead of leaving the badge with its
 * spinner.
 */
async function listUsingApps(avatarId: Id): Promise<UsingApp[]> {
  const reply = await digitalAvatarApi.listDigitalAvatarApps(avatarId).catch(() => undefined)
  return (reply?.code === 0 && reply.data?.list) || []
}
