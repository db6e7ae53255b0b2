import { useEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { requireLogin } from '#/account/requireLogin'
import { trackImageUploadClick } from '#/analytics/actionReports'
import { imageHistoryStore } from '#/domain/forms/imageHistoryStore'
import { takePhoto } from '#/domain/forms/photos/takePhoto'
import { guideToFace } from '#/domain/runs/start/uploadPhoto'
import { LogCategory, logger } from '#/foundation/log/logger'
import { uploadFile } from '#/foundation/net/uploadFile'
import { PopupId } from '#/foundation/popupIds'
import { watchUser } from '#/foundation/state/currentUser'
import { wait } from '#/foundation/util/wait'
import { openStack } from '#/navigation/popupStack'
import { cropFaces } from './cropFaces'
import { type Face, toFace } from './Face'

/** Stands where an app's id stands otherwise. */
const APP_ID = 'faceswap'
const LOOK_LIMIT_MS = 20_000

/** Which face the next run takes: the photo used last, until the user chooses another one. */
export function useFaceChoice() {
  const latest = useStore(imageHistoryStore, state => state.data[0])
  const [chosen, setChosen] = useState<Face>()
  /** On its way to the server, or looked at there. */
  const [sending, setSending] = useState<File>()
  const isThere = useRef(true)

  useEffect(() => {
    void imageHistoryStore.getState().updateImageHistory()
    isThere.current = true
    return () => {
      isThere.current = false
    }
  }, [])

  /** What went wrong has been told. */
  async function upload(photo: File): Promise<Face | undefined> {
    const isSameUser = watchUser()
    const { file } = await uploadFile(photo, APP_ID, { mediaType: 'faceSwapImage' })
    if (!file || !isSameUser()) return undefined
    const face = toFace(file)
    setChosen(face)
    return face
  }

  async function sendPhoto(photo: File) {
    setSending(photo)
    const face = await upload(photo)
    const faces = face ? await findFaces(face, photo) : []
    setSending(undefined)
    if (faces.length < 2 || !isThere.current) return
    openStack(PopupId.FaceChooser, { faces, onChoose: single => void takeSingle(single) })
  }

  async function takeSingle(photo: File) {
    setSending(photo)
    await upload(photo)
    setSending(undefined)
  }

  function pickPhoto() {
    trackImageUploadClick({ app_id: APP_ID })
    requireLogin('none', () => guideToFace(() => takePhoto(photo => void sendPhoto(photo))))
  }

  return { face: chosen ?? (latest && toFace(latest)), choose: setChosen, pickPhoto, sending }
}

export type FaceChoice = ReturnType<typeof useFaceChoice>

/** Nobody waits long for the question who of several people is meant: the photo can be used as it is. */
async function findFaces(face: Face, photo: File): Promise<File[]> {
  try {
    return await Promise.race([cropFaces(face, photo), wait(LOOK_LIMIT_MS).then(() => [])])
  } catch (error) {
    logger.error(LogCategory.GENERATE, 'Nobody could look for faces', error)
    return []
  }
}
