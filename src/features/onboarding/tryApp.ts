import { trackRecorder } from '#/analytics/context/trackRecorder'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import type { FormItem, FormItemOf } from '#/domain/forms/model/FormItem'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import { readPressPlace } from '#/domain/runs/start/pressPlace'
import type { RefusalReason, RunAnswer } from '#/domain/runs/start/RunAnswer'
import { runApp } from '#/domain/runs/start/runApp'
import type { Publication } from '#/foundation/api/records/apps'
import { uploadFile } from '#/foundation/net/uploadFile'
import { PopupId } from '#/foundation/popupIds'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { wait } from '#/foundation/util/wait'
import { openStack, popStack } from '#/navigation/popupStack'
import { closeOnboarding, guidePictureUrl, markAsUsed, pointAtTask, skipOnboarding } from './endOnboarding'
import type { OnboardingItem } from './onboardingItem'

/** An app with what the user would fill in. */
interface ChosenApp {
  appDetail: Publication
  formNode: FormItem[]
}

const ORIGIN = 'onboard_first'
/** The photo guide closes by itself after this. */
const GUIDE_MS = 2000

/** These end a try. After the others the same button may do: the user signs in, buys or waits for the connection. */
const FAILURES: RefusalReason[] = ['members', 'form', 'server']
const hasFailed = ({ refused }: RunAnswer) => refused !== undefined && FAILURES.includes(refused.reason)

export interface TryOptions {
  /** Leaving the photo picker or the app's page ends the onboarding. */
  canSkip: boolean
  setIsBusy: (isBusy: boolean) => void
  /** The carousel moves only while nothing else goes on. */
  setIsIdle: (isIdle: boolean) => void
}

function openAppPage({ appDetail }: ChosenApp, { canSkip, setIsIdle }: TryOptions): void {
  encryptedLocalStorage.setItem(STORAGE_KEYS.ORIGIN, ORIGIN)
  Object.assign(trackRecorder.source, { location1: ORIGIN, location2: ORIGIN, location: ORIGIN })
  const resume = () => setIsIdle(true)
  openStack(PopupId.AppDetail, {
    data: appDetail,
    source: ORIGIN,
    origin: ORIGIN,
    onClose: () => {
      resume()
      if (canSkip) skipOnboarding()
    },
    runOptions: {
      showResult: () => {
        pointAtTask(appDetail)
        closeOnboarding()
        void popStack(PopupId.AppDetail)
        resume()
      },
      onAnswer: answer => {
        if (hasFailed(answer)) resume()
      },
    },
  })
}

async function runWithPhoto(file: File, item: ChosenApp, photoId: string) {
  const { appDetail } = item
  const pressedAt = readPressPlace()
  // The bubble at the end has no time to wait for it.
  new Image().src = guidePictureUrl(appDetail)
  const { file: photo } = await uploadFile(file, appDetail.resource.id, { withoutResetRecent: true })
  // The upload has said what went wrong; another photo may do.
  if (!photo) return undefined
  const formNode = item.formNode.map(each =>
    each.id === photoId
      ? ({ ...each, imgData: photo.filename, path: photo.path, isUploading: false } as FormItem)
      : each,
  )
  void imageHistoryStore.getState().updateImageHistory()
  return runApp({ app: appDetail, formNode, pressedAt })
}

function pickPhoto(item: ChosenApp, photoId: string, options: TryOptions): void {
  const { canSkip, setIsBusy, setIsIdle } = options
  setIsIdle(false)
  const run = async (file: File) => {
    setIsBusy(true)
    const answer = await runWithPhoto(file, item, photoId)
    // The run is reported first, as one of this screen.
    await wait(0)
    if (answer?.task) pointAtTask(item.appDetail)
    if (answer && (answer.task || hasFailed(answer))) {
      markAsUsed()
      closeOnboarding()
    }
    setIsBusy(false)
    setIsIdle(true)
  }
  takePhoto(run, {
    onRefuse: () => setIsIdle(true),
    onCancel() {
      setIsIdle(true)
      if (canSkip) skipOnboarding()
    },
  })
}

/** Tries an app at once: with one photo if that is all it needs, else on its own page. */
export function tryApp({ appDetail }: OnboardingItem, options: TryOptions): void {
  const { appDetailData, completeFormNode } = parseAppDetail(appDetail)
  const item = { appDetail: appDetailData, formNode: deriveConsumeItems(completeFormNode) }
  options.setIsIdle(false)
  const photo = findPhotoItem(item.formNode)
  if (!photo) {
    openAppPage(item, options)
    return
  }
  if (localStorage.getItem(STORAGE_KEYS.SHOW_ONBOARDING_GUIDE)) {
    pickPhoto(item, photo.id, options)
    return
  }
  localStorage.setItem(STORAGE_KEYS.SHOW_ONBOARDING_GUIDE, 'true')
  const timer = setTimeout(() => {
    pickPhoto(item, photo.id, options)
    void popStack(PopupId.Guide2UploadFace)
  }, GUIDE_MS)
  openStack(PopupId.Guide2UploadFace, {
    closeCallback: () => {
      clearTimeout(timer)
      pickPhoto(item, photo.id, options)
    },
  })
}

/** These are filled in already, or need no answer. */
const QUIET_TYPES: FormItem['type'][] = ['style', 'size', 'cnet', 'meta', 'others']

const isFreePhoto = (item: FormItem): item is FormItemOf<'cnet'> =>
  item.type === 'cnet' && item.refIds.length === 0 && item.position === undefined

/** The only thing that a simple form asks for: one photo. Nothing for forms that ask for more. */
function findPhotoItem(items: FormItem[]): FormItemOf<'cnet'> | undefined {
  if (items.some(({ type }) => !QUIET_TYPES.includes(type))) return undefined
  const photos = items.filter(isFreePhoto)
  return photos.length === 1 ? photos[0] : undefined
}
