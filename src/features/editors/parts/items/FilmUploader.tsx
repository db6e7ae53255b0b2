/*
 * Shows the film of one item, or an empty place to drop or choose one, and hands new files to
 * files.takeFilm. Files from the picker, from a drop and from the retry button all go through
 * send, which remembers a file worth trying again. While files.coming has an entry for the item,
 * that entry is what plays, and the tools, the retry button and the children are hidden. The
 * caller can reach the video element through ref and hear of its metadata and time.
 */
import { type ReactNode, type Ref, useRef, useState } from 'react'
import type { FilmItem } from '#/domain/build/form/changeFilm'
import { useFileDrop } from '#/domain/forms/photos/useFileDrop'
import { i18n } from '#/foundation/i18n/i18n'
import { appFormAssetUrl, formAssetUrl } from '#/foundation/media/assetUrls'
import { pickFile } from '#/foundation/media/pickFile'
import type { UploadAnswer } from '#/foundation/net/uploadFile'
import { assignRef } from '#/ui-kit/assignRef'
import { classNames } from '#/ui-kit/classNames'
import { ACCEPTED_MIME_TYPES } from '#/ui-kit/controls/acceptedMimeTypes'
import { Button } from '#/ui-kit/controls/Button'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { BuildIconButton } from '../BuildIconButton'
import type { ItemFiles } from '../ItemProps'
import styles from './FilmUploader.module.css'

interface FilmUploaderProps {
  item: FilmItem
  files: ItemFiles
  /** The film that shows. */
  ref?: Ref<HTMLVideoElement>
  /**
   * Both callbacks get the video element itself, so a caller can read its duration or current time
   * from it.
   */
  onLoadedMetadata?: (film: HTMLVideoElement) => void
  onTimeUpdate?: (film: HTMLVideoElement) => void
  children?: ReactNode
}

/** Where a film of the creator's lies. */
export const filmAddress = ({ mediaData, mediaPath, path }: FilmItem) =>
  formAssetUrl(mediaData, mediaPath || path || undefined)

/** The place of a film that the creator brings. It plays under the pointer, and is heard if one wants to. */
export function FilmUploader(props: FilmUploaderProps) {
  const { item, files, ref, onLoadedMetadata, onTimeUpdate, children } = props
  // The file that can be sent again, or undefined if there is none.
  const [failed, setFailed] = useState<File>()
  // Kept outside the video element, so the choice outlasts a change of film.
  const [isHeard, setIsHeard] = useState(false)
  const filmRef = useRef<HTMLVideoElement>(null)
  const coming = files.coming[item.id]
  // The film under way goes before the stored one. As src is also the video's key, a new address
  // mounts a new element instead of reloading the old one. The poster belongs to the stored film
  // and is left out while another is coming.
  const src = coming ?? filmAddress(item)

  async function send(file: File) {
    // Takes the retry button away as soon as a new attempt starts, whichever file it is for.
    setFailed(undefined)
    // The answer may be undefined, and then no retry is offered. Only a refusal without a code
    // keeps the file: one with a code came from the server.
    const answer: UploadAnswer | undefined = await files.takeFilm(item, file)
    // What the server refuses would be refused again.
    if (answer?.refused && answer.refused.code === undefined) setFailed(file)
  }
  const choose = () => pickFile(ACCEPTED_MIME_TYPES.faceSwap, file => void send(file))
  // Takes the first file of a drop and ignores the rest. A drop with no file, or during an upload,
  // does nothing.
  const { isOver, target } = useFileDrop(([file]) => file && !coming && void send(file))

  function switchSound() {
    setIsHeard(!isHeard)
    // isHeard is still the value from before the switch, so this runs when sound is turned on. The
    // film may be paused then, as it otherwise plays only under the pointer. A browser may reject
    // play(), for instance when a pause interrupts it, and that is no error here.
    if (!isHeard) void filmRef.current?.play().catch(() => {})
  }

  // Three states share this markup: no address gives the empty button, an upload gives the film
  // under a spinner, and a stored film gets the tools. The drop target is spread on the film and
  // on the empty button, so a film can be replaced by dropping another on it.
  return (
    <>
      {src ? (
        <div {...target} className={styles.film}>
          <video
            key={src}
            ref={element => {
              // The sound button needs the element as much as the caller does, so both refs are
              // filled.
              filmRef.current = element
              assignRef(ref, element)
            }}
            src={src}
            poster={
              coming ? undefined : appFormAssetUrl(files.appId, item.imageData, item.imagePath || item.path)
            }
            muted={!isHeard}
            loop
            playsInline
            className={styles.video}
            onMouseEnter={event => void event.currentTarget.play().catch(() => {})}
            onMouseLeave={event => event.currentTarget.pause()}
            onLoadedMetadata={event => onLoadedMetadata?.(event.currentTarget)}
            onTimeUpdate={event => onTimeUpdate?.(event.currentTarget)}
          />
          {isOver && !coming && (
            <span className={styles.busy}>
              <SvgIcon icon="base-download" size={28} />
              {i18n.get('FormV2_Drag_Image')}
            </span>
          )}
          {coming ? (
            <span className={styles.busy}>
              <Spinner size={28} color="currentColor" />
              {i18n.get('FormV2_Upload_Wait')}
            </span>
          ) : (
            <span className={styles.tools}>
              <BuildIconButton
                icon={isHeard ? 'base-volumeOn' : 'base-volumeOff'}
                size={30}
                iconSize={18}
                aria-label={i18n.get(
                  isHeard ? 'Creator_VideoPlayer_Sound_On' : 'Creator_VideoPlayer_Sound_Off',
                )}
                className={styles.tool}
                onClick={switchSound}
                onBlur={() => filmRef.current?.pause()}
              />
              <BuildIconButton
                icon="base-change"
                size={30}
                iconSize={18}
                aria-label={i18n.get('Remix_Change_Button')}
                className={styles.tool}
                onClick={choose}
              />
            </span>
          )}
        </div>
      ) : (
        <button
          type="button"
          {...target}
          className={classNames(styles.empty, isOver && styles.over)}
          onClick={choose}
        >
          <SvgIcon icon={isOver ? 'base-download' : 'video'} size={28} />
          {i18n.get(isOver ? 'FormV2_Drag_Image' : 'FormV2_Video_upload')}
          <small>{i18n.get('Business_MP4Only_Placeholder')}</small>
        </button>
      )}
      {failed && !coming && (
        <Button size="small" type="function" icon="base-reGenerate" onClick={() => void send(failed)}>
          {i18n.get('Chatbot_Message_Try_Again')}
        </Button>
      )}
      {src && !coming && children}
    </>
  )
}
