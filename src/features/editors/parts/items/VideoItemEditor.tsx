/*
 * Edits two kinds of item with one card: type video, which can be switched between the creator's
 * film and people's own, and faceSwap, which has no such switch. Locked items get the uploader,
 * unlocked ones a placeholder. Switching the lock also replaces the film fields, with the previous
 * film kept in a ref for the way back.
 */
import { useRef } from 'react'
import { isFastFlux } from '#/domain/forms/model/baseModel'
import { changeItem, removeItem } from '#/domain/forms/model/changeItems'
import type { FormItemOf } from '#/domain/forms/model/FormItem'
import { i18n } from '#/foundation/i18n/i18n'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { ItemFiles, ItemsProps } from '../ItemProps'
import { ExampleLink } from './ExampleLink'
import { FilmCard } from './FilmCard'
import { FilmUploader } from './FilmUploader'
import { PeoplesPicture } from './PeoplesPicture'
import { UserUploadSwitch } from './UserUploadSwitch'
import styles from './VideoItemEditor.module.css'

/**
 * Names each film field, so that spreading it into a change replaces all of them together. It is
 * also what locking puts in if no film was remembered since mounting.
 */
const NO_FILM = { mediaData: '', mediaPath: '', imageData: '', imagePath: '', path: '' }

interface VideoItemEditorProps extends ItemsProps {
  item: FormItemOf<'video' | 'faceSwap'>
  files: ItemFiles
}

/** A film that people's faces are put into, or one that a face is taken from. That one people may bring themselves. */
export function VideoItemEditor({ item, items, onChange, files }: VideoItemEditorProps) {
  const { id, type, isLock, title } = item
  const isFaceVideo = type === 'video'
  /** Whoever switches by mistake finds their film again. */
  const lastFilm = useRef(NO_FILM)

  function changeLockMode(willLock: boolean) {
    // Locking takes the remembered film, unlocking takes none. Film A, unlock, lock: A is
    // remembered, cleared from the item and put back.
    const film = willLock ? lastFilm.current : NO_FILM
    if (!willLock) {
      // Must be copied before the change below clears these fields. The default for path gives the
      // memory the same shape as NO_FILM, where path is a string.
      const { mediaData, mediaPath, imageData, imagePath, path = '' } = item
      lastFilm.current = { mediaData, mediaPath, imageData, imagePath, path }
    }
    onChange(present => changeItem(present, { id, isLock: willLock, ...film }))
  }

  return (
    <FilmCard
      title={isFaceVideo ? title : i18n.get('Faceswap_Filter_Build_Faceswap_Video')}
      isLock={isLock}
      tools={isFaceVideo && <ExampleLink use="video" />}
      onDelete={() => onChange(present => removeItem(present, id))}
    >
      {isLock ? <FilmUploader item={item} files={files} /> : <PeoplesPicture title={title} isFilm />}
      {isFaceVideo && (
        <UserUploadSwitch isLock={isLock} isUploading={id in files.coming} changeLockMode={changeLockMode} />
      )}
      {isFaceVideo && isFastFlux(items) && (
        <p className={styles.warning}>
          <SvgIcon icon="base-warning" size={16} />
          {i18n.get('FormV2_WordArt_Disabled', { feature: i18n.get('Build_BuildPage_FaceVideo') })}
        </p>
      )}
    </FilmCard>
  )
}
