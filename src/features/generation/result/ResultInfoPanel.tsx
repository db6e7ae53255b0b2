/*
 * Shows where a result comes from, in a panel that stays mounted and is merely shown or made
 * inert. While it is visible, presses outside, Escape and Back end in onClose; visibility itself
 * belongs to the parent. The content has two parts: Maker, which loads the published app behind
 * the result or names the tool, and ResultInputs, which gets the inputs sorted by kind.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { listResultInputs, type Result } from '#/domain/runs/model/readResult'
import type { RunInput } from '#/domain/runs/model/runInputs'
import { toolResultHeader } from '#/domain/runs/model/taskDisplay'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { ShortId } from '#/foundation/api/records/common'
import type { UserBrief } from '#/foundation/api/records/people'
import { i18n } from '#/foundation/i18n/i18n'
import { LogCategory, logger } from '#/foundation/log/logger'
import { ElementId } from '#/foundation/markers'
import { appImageUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { holdBack, openStack } from '#/navigation/popupStack'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import type { IconName } from '#/ui-kit/icons/iconNames'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { UserAvatar } from '#/ui-kit/media/UserAvatar'
import styles from './ResultInfoPanel.module.css'
import { ResultInputs } from './ResultInputs'

const COVER_WIDTH = 160
const ICON_PX = 24
const AVATAR_PX = 16
/** Presses here leave the panel open: viewers of its pictures, and the bar that closes it itself. */
const OWN_ELEMENTS = `#${ElementId.imageViewer}, #${ElementId.videoViewer}, [aria-expanded="true"]`

interface ResultInfoPanelProps {
  image: Result
  isVisible: boolean
  /** No popup lies above, whose Back it would be. */
  isOnTop: boolean
  onClose: () => void
}

/** Which app made a result, by whom, and everything that it was given. */
export function ResultInfoPanel({ image, isVisible, isOnTop, onClose }: ResultInfoPanelProps) {
  const panelRef = useRef<HTMLDivElement>(null)
  const [hasBeenOpen, setHasBeenOpen] = useState(isVisible)
  // Set during render, so the content is there in the same pass that opens the panel. The flag
  // never goes back, which keeps the content in place while the panel is closed and leaves one
  // that was never opened empty. The second condition prevents an endless loop of renders.
  if (isVisible && !hasBeenOpen) setHasBeenOpen(true)

  // An effect event sees the newest onClose, so the listeners need not be attached again when the
  // parent passes another function.
  const closeFromOutside = useEffectEvent(({ target }: Event) => {
    const element = target as Element
    // The bar has to be excluded: a press on it would close the panel here, and its own click
    // could then open it again.
    if (!panelRef.current?.contains(element) && !element.closest(OWN_ELEMENTS)) onClose()
  })
  const close = useEffectEvent(onClose)
  // What holdBack returns becomes the cleanup, so it runs when the panel closes or a popup comes
  // to lie above it.
  useEffect(() => (isVisible && isOnTop ? holdBack(() => close()) : undefined), [isVisible, isOnTop])
  useEffect(() => {
    if (!isVisible) return
    // Whatever had the focus on opening gets it back on closing, but only if the focus is still
    // inside the panel then; someone who has moved on is not pulled back.
    const opener = document.activeElement as HTMLElement | null
    const handlePress = (event: Event) => closeFromOutside(event)
    const handleKey = ({ key }: KeyboardEvent) => {
      // In a viewer of its pictures the key closes only that.
      if (key === 'Escape' && !panelRef.current?.closest('[inert]')) close()
    }
    document.addEventListener('pointerdown', handlePress)
    document.addEventListener('keydown', handleKey)
    return () => {
      document.removeEventListener('pointerdown', handlePress)
      document.removeEventListener('keydown', handleKey)
      if (panelRef.current?.contains(document.activeElement)) opener?.focus({ preventScroll: true })
    }
  }, [isVisible])

  return (
    <div ref={panelRef} className={styles.panel} data-shown={isVisible} inert={!isVisible}>
      <SheetHeader title={i18n.get('Result_Information')} onClose={onClose} />
      {hasBeenOpen && (
        <div className={styles.content}>
          <Maker image={image} isVisible={isVisible} />
          <ResultInputs inputs={sortInputs(listResultInputs(image))} />
        </div>
      )}
    </div>
  )
}

const INPUT_ORDER: RunInput['compType'][] = ['video', 'image', 'text']
/**
 * Within one kind the given order stays: text, image A, video, image B becomes video, image A,
 * image B, text. A kind missing from INPUT_ORDER would not be shown at all.
 */
const sortInputs = (inputs: RunInput[]) =>
  INPUT_ORDER.flatMap(type => inputs.filter(({ compType }) => compType === type))

/** The app, with the way to it, or the tool. */
function Maker({ image, isVisible }: Pick<ResultInfoPanelProps, 'image' | 'isVisible'>) {
  const { appInfo } = image
  const shortId = appInfo?.shortId
  // Called before the return for tools, since hooks may not depend on a condition; without a
  // shortId it asks for nothing.
  const app = useMakerApp(shortId, isVisible)
  if (!shortId) {
    const { title, iconName } = toolResultHeader(image)
    return (
      <div className={styles.maker}>
        <span className={styles.cover}>
          <SvgIcon icon={iconName as IconName} size={ICON_PX} />
        </span>
        <h3 className={styles.name}>{title}</h3>
      </div>
    )
  }

  const openApp = () => openStack(PopupId.AppDetailPage, { pubId: shortId })
  return (
    <button type="button" className={styles.maker} onClick={openApp}>
      <span className={styles.cover}>
        {app?.coverUrl ? (
          <img src={cdnImageUrl(app.coverUrl, { resize: COVER_WIDTH })} alt="" />
        ) : (
          <SvgIcon icon="base-filters" size={ICON_PX} />
        )}
      </span>
      <span className={styles.words}>
        <span className={styles.name}>{app?.name || appInfo.name}</span>
        {app?.user && (
          <span className={styles.author}>
            <UserAvatar
              size={AVATAR_PX}
              imageSrc={app.user.userImage}
              name={app.user.userName}
              userId={app.user.userId}
            />
            {app.user.userName}
          </span>
        )}
      </span>
      <SvgIcon icon="base-arrowRight" size={ICON_PX} className={styles.arrow} />
    </button>
  )
}

type MakerApp = { name: string; user?: UserBrief; coverUrl: string }

/** The app as it is published now, asked for each time the panel opens. */
function useMakerApp(shortId: ShortId | undefined, isVisible: boolean) {
  // The last app stays in state while a new request runs or fails. Before the first answer Maker
  // falls back on the name in appInfo and an icon.
  const [app, setApp] = useState<MakerApp>()
  useEffect(() => {
    if (!shortId || !isVisible) return
    let isCurrent = true
    loadMakerApp(shortId)
      .then(loaded => isCurrent && setApp(loaded))
      .catch(error => logger.error(LogCategory.RESULT, 'The app of a result cannot be loaded', error))
    // An answer that comes after closing, or for a former shortId, is dropped.
    return () => {
      isCurrent = false
    }
  }, [shortId, isVisible])
  return app
}

async function loadMakerApp(shortId: ShortId): Promise<MakerApp> {
  // Reading about an app is no visit.
  const { data, msg } = await publicationApi.getUserApplication(shortId, {}, false)
  // The error ends in the catch of useMakerApp, which logs it; the panel goes on with what it has.
  if (!data) throw new Error(msg)
  const { appId, appVersionId, cover, image } = data.resource.sampleImage ?? {}
  // An empty cover counts as none, so the sample image itself is taken.
  return { name: data.name, user: data.user, coverUrl: appImageUrl(appId, appVersionId, cover || image) }
}
