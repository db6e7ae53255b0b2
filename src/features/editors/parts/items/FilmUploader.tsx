import { type ReactNode, type Ref, useState } from 'react'
import type { FilmItem } from '#/domain/build/form/changeFilm'
import { i18n } from '#/foundation/i18n/i18n'
import { appFormAssetUrl, formAssetUrl } from '#/foundation/media/assetUrls'
import { pickFile } from '#/foundation/media/pickFile'
import type { UploadAnswer } from '#/foundation/net/uploadFile'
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
  onLoadedMetadata?: (film: HTMLVideoElement) => void
  onTimeUpdate?: (film: HTMLVideoElement) => void
  children?: ReactNode
}

/** Where a film of the creator's lies. */
export const filmAddress = ({ mediaData, mediaPath, path }: FilmItem) =>
  formAssetUrl(mediaData, mediaPath || path || undefined)

/** The place of a film that the creator brings. It plays under the pointer. */
export function FilmUploader(props: FilmUploaderProps) {
  const { item, files, ref, onLoadedMetadata, onTimeUpdate, children } = props
  const [failed, setFailed] = useState<File>()
  const coming = files.coming[item.id]
  const src = coming ?? filmAddress(item)

  async function send(file: File) {
    setFailed(undefined)
    const answer: UploadAnswer | undefined = await files.takeFilm(item, file)
    // What the server refuses would be refused again.
    if (answer?.refused && answer.refused.code === undefined) setFailed(file)
  }
  const choose = () => pickFile(ACCEPTED_MIME_TYPES.faceSwap, file => void send(file))

  return (
    <>
      {src ? (
        <div className={styles.film}>
          <video
            key={src}
            ref={ref}
            src={src}
            poster={
              coming ? undefined : appFormAssetUrl(files.appId, item.imageData, item.imagePath || item.path)
            }
            muted
            loop
            playsInline
            className={styles.video}
            onMouseEnter={event => void event.currentTarget.play().catch(() => {})}
            onMouseLeave={event => event.currentTarget.pause()}
            onLoadedMetadata={event => onLoadedMetadata?.(event.currentTarget)}
            onTimeUpdate={event => onTimeUpdate?.(event.currentTarget)}
          />
          {coming ? (
            <span className={styles.busy}>
              <Spinner size={28} color="currentColor" />
              {i18n.get('FormV2_Upload_Wait')}
            </span>
          ) : (
            <BuildIconButton
              icon="base-change"
              size={30}
              iconSize={18}
              aria-label={i18n.get('Remix_Change_Button')}
              className={styles.change}
              onClick={choose}
            />
          )}
        </div>
      ) : (
        <button type="button" className={styles.empty} onClick={choose}>
          <SvgIcon icon="video" size={28} />
          {i18n.get('FormV2_Video_upload')}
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
