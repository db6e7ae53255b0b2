/*
 * Puts a button on a post that opens, in a popover, a short form of the app behind the post's
 * first picture. Panel sets up an app session from that picture and its params; Form loads the app
 * into the session, shows the form and can take the current inputs on to the app's page. Whoever
 * isn't logged in gets a button that calls createSimilar instead.
 */
import { useEffect, useState } from 'react'
import { useUserStore } from '#/account/useUserStore'
import { TrackingParamsProvider } from '#/analytics/context/TrackingParamsProvider'
import { taskImageToPublication } from '#/domain/apps/model/taskImageToPublication'
import { itemsOf } from '#/domain/forms/model/FormItem'
import { groupByType } from '#/domain/forms/model/formGroups'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import { countForPost } from '#/domain/posts/countForPost'
import { countSimilar } from '#/domain/posts/countSimilar'
import { createSimilar } from '#/domain/posts/createSimilar'
import type { PostImage, PostView } from '#/domain/posts/model/postResources'
import { ShortRunForm } from '#/domain/runs/session/ShortRunForm'
import { AppSessionProvider, useSessionStore } from '#/domain/runs/session/useAppSession'
import type { RunAnswer } from '#/domain/runs/start/RunAnswer'
import type { Publication } from '#/foundation/api/records/apps'
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Popover } from '#/ui-kit/controls/Popover'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from './QuickSame.module.css'

/** More than these are left to the app's page. */
const SHORT_FORM = 2

interface QuickSameProps {
  post: PostView
}

/** Makes something like a post without leaving the wall: its app's form in short, with a photo of the user's own. */
export function QuickSame({ post }: QuickSameProps) {
  const [isOpen, setIsOpen] = useState(false)
  const picture = post.resources[0]?.resource
  const isVisitor = !useUserStore(state => state.getIsLogin())
  const label = i18n.get('Business_CreateTheSame_Action')
  // Below the hooks, which must run on each render. From here on the picture is known to have a
  // pubId and an appInfo; a post whose first resource lacks either gets no button, even if a later
  // one has both.
  if (!picture?.pubId || !picture.appInfo) return null
  const looks = {
    type: 'shadow',
    size: 'small',
    icon: 'base-createSame',
    'aria-label': label,
    title: label,
  } as const
  // The login would close the form, with all that was filled in. The app's page waits for it.
  if (isVisitor) return <Button {...looks} onClick={() => createSimilar(post)} />
  // Whether it is open is held here, so that the form inside can close it, after a run as well as
  // on the way to the app's page.
  return (
    <Popover
      trigger="click"
      position="br"
      aria-label={label}
      className={styles.popover}
      popupVisible={isOpen}
      onVisibleChange={setIsOpen}
      popup={() => <Panel post={post} picture={picture} onClose={() => setIsOpen(false)} />}
    >
      <Button {...looks} />
    </Popover>
  )
}

interface PanelProps extends QuickSameProps {
  /**
   * The picture already checked by QuickSame, so that Panel and Form needn't look for it in the
   * post again.
   */
  picture: PostImage
  onClose: () => void
}

function Panel({ post, picture, onClose }: PanelProps) {
  const eachRun = countForPost(post)
  const answer = (run: RunAnswer) => {
    eachRun.onAnswer?.(run)
    // An answer without a task isn't counted as a similar one, though the post's own onAnswer,
    // called first, hears of it either way.
    if (run.task) void countSimilar(picture.id)
  }
  // The wrapped onAnswer has to follow the spread, or the one from countForPost would replace it.
  // The app is built from the picture alone here; Form then loads it by its id.
  const init = {
    app: taskImageToPublication(picture) as Publication,
    initParam: picture.param,
    needReplaceParam: true,
    eachRun: { ...eachRun, onAnswer: answer },
  }
  return (
    <AppSessionProvider init={init}>
      <TrackingParamsProvider value={{ generatePlace: 'direct', postId: post.id }}>
        <Form post={post} picture={picture} onClose={onClose} />
      </TrackingParamsProvider>
    </AppSessionProvider>
  )
}

function Form({ post, picture, onClose }: PanelProps) {
  const session = useSessionStore()
  const formNode = useSessionStore(state => state.formNode)
  const [words] = itemsOf(formNode, 'description')
  // Either limit is enough. With SHORT_FORM at 2, three form items show the link, and so does a
  // first description item with three inputs; two of each don't. A form without a description
  // counts as 0 inputs.
  const hasMore = formNode.length > SHORT_FORM || (words?.inputs.length ?? 0) > SHORT_FORM
  const { pubId, appId, appVersionId, appInfo } = picture

  // The void makes the effect return undefined, as React would take any other returned value for a
  // cleanup function. The short id is preferred to pubId, the same choice as in openApp.
  useEffect(() => void session.getState().load(appInfo?.shortId || pubId), [session, appInfo, pubId])

  /** With all that was filled in here. */
  function openApp() {
    // Read from the store at the click, so it holds the latest input, and before onClose, which
    // takes this form away.
    const inputs = toGenerateParams(groupByType(session.getState().formNode), { needReport: true })
    onClose()
    // The visit names it.
    encryptedLocalStorage.setItem(STORAGE_KEYS.MAIN_IMAGE_ID, picture.id)
    // The ids come after the spread, so they win over an input of the same name. Runs on the app's
    // page get a fresh countForPost, without the countSimilar that Panel adds.
    openStack(PopupId.AppDetailPage, {
      pubId: appInfo?.shortId || pubId,
      initParam: JSON.stringify({ ...inputs, appId, versionId: appVersionId }),
      eachRun: countForPost(post),
    })
  }

  return (
    <div className={styles.panel}>
      <button type="button" className={styles.title} onClick={openApp}>
        <bdi>{appInfo?.name}</bdi>
        <SvgIcon icon="base-arrowRight" size={16} />
      </button>
      <ShortRunForm className={styles.form} onRun={onClose}>
        {hasMore && (
          <Button type="plain" size="small" className={styles.more} onClick={openApp}>
            {i18n.get('Homepage_Generate_Editmore')}
          </Button>
        )}
      </ShortRunForm>
    </div>
  )
}
