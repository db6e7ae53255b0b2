/*
 * Shows the picture that an item of the draft holds, explains what a good replacement is, and
 * offers ways to choose one. The outer component finds the item and puts the draft into a context,
 * from which the parts below read the app, the content and the pictures on their way. A photo from
 * the album goes through `takeFile`; the creator's own works open in a second sheet above this
 * one. The replacement itself runs outside these components, so it can go on after the sheet has
 * closed.
 */
import { type CSSProperties, useEffect, useEffectEvent, useState } from 'react'
import { useStore } from 'zustand'
import { tracker } from '#/analytics/tracker'
import { type FormDraft, FormDraftContext, useFormDraft } from '#/domain/build/form/formDraft'
import type { PictureItem } from '#/domain/build/form/itemPictureUrl'
import { type FormItem, type FormItemOf, findItem, isPositionCnet } from '#/domain/forms/model/FormItem'
import { resultShape } from '#/domain/forms/model/resultShape'
import { PhotoExample } from '#/domain/forms/photos/PhotoExample'
import { FaceBox } from '#/domain/forms/run/groupPhoto/FaceBox'
import { GroupPhotoPreview } from '#/domain/forms/run/groupPhoto/GroupPhotoPreview'
import { brandConfig } from '#/foundation/config/brandConfig'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { appFormAssetUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { openStack, popStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { SheetHeader } from '#/ui-kit/feedback/SheetHeader'
import { BorrowedFeatures } from './BorrowedFeatures'
import styles from './ChangePictureSheet.module.css'
import { CHANGE_TITLES, type PictureKind, pictureKind } from './pictureKind'
import { takeFile } from './replacePicture'

/**
 * Used for the large picture and for the portrait of a fixed face alike.
 */
const SHOWN_WIDTH = '720'

/**
 * `about` is optional: a preset photo has none, and its header then gets undefined.
 */
const TEXTS: Record<PictureKind, { about?: TextKey; upload: TextKey }> = {
  reference: { about: 'Remix_Change_RefImage_Context', upload: 'Remix_Upload_Button1' },
  presetphoto: { upload: 'Remix_Upload_Button1' },
  groupphoto: { about: 'Remix_Extracting_Group_Context', upload: 'FormV2_Group_Photo_Upload' },
}

/** Another picture for an item of the open app. It closes with the choice: the rest needs nobody to watch. */
export function ChangePictureSheet({ draft, id }: { draft: FormDraft; id: FormItem['id'] }) {
  // Looked up by id in the live draft, not passed in, so the sheet follows when the item is
  // replaced or removed. A missing item gives undefined, which the check below turns into an empty
  // sheet.
  const item = useStore(draft, ({ content }) => content.find(other => other.id === id))
  // Its face has gone from the group photo.
  if (item?.type !== 'cnet' && item?.type !== 'groupPhoto') return null
  return (
    <FormDraftContext value={draft}>
      <PictureChoice item={item} />
    </FormDraftContext>
  )
}

/**
 * Mounted only with an item that holds a picture, so nothing below has to check the type for that
 * again.
 */
function PictureChoice({ item }: { item: PictureItem }) {
  const draft = useFormDraft()
  const appId = useFormDraft(({ app }) => app.id)
  const shortId = useFormDraft(({ app }) => app.shortId)
  const kind = pictureKind(item)
  const { about, upload } = TEXTS[kind]
  // No setter is taken, so this stays the item of the first render and can be compared with the
  // present one at the end.
  const [original] = useState(item)
  // Asks whether there is an entry for the item, whatever its value.
  const isComing = useFormDraft(({ coming }) => item.id in coming)
  // An effect event sees the latest `item` and `isComing`. A plain closure in the effect below
  // would keep those of the first render, find the item unchanged whatever had happened, and
  // report a close without a choice.
  const reportClose = useEffectEvent(() => {
    if (item === original && !isComing) tracker.action.image_pop_direct_close({ app_id: appId, type: kind })
  })
  // The work is in the cleanup, which runs as the sheet goes. The empty list keeps it from running
  // at other renders.
  useEffect(() => () => reportClose(), [])

  // The sheet closes in the callback, once a file has been accepted. If the photo is refused, the
  // callback isn't called and the sheet stays open for another try.
  function openAlbum() {
    tracker.action.remix_uploadfrom_album_click({ app_id: appId, short_id: shortId })
    takeFile(draft, item.id, () => void popStack(PopupId.editReference))
  }

  // This sheet stays open beneath. The works sheet gets the id, not the item, and closes both
  // after a choice.
  function openWorks() {
    tracker.action.remix_uploadfrom_orvo_click({ app_id: appId, short_id: shortId })
    openStack(PopupId.GenerationsPopup, { draft, id: item.id })
  }

  // A reference shows its picture and the features taken from it; a group photo shows its picture
  // and advice on groups. A preset photo shows its place in the group and advice on a single face,
  // and it has no button for own works.
  return (
    <div className={styles.sheet}>
      <SheetHeader
        title={i18n.get(CHANGE_TITLES[kind])}
        about={about && i18n.get(about)}
        onClose={() => void popStack(PopupId.editReference)}
      />
      {isPositionCnet(item) ? (
        <FixedFace face={item} />
      ) : (
        <PresentPicture item={item} className={styles.picture} />
      )}
      {kind === 'reference' ? (
        <BorrowedFeatures netIds={item.cnets.map(({ cnetId }) => cnetId)} />
      ) : (
        <PhotoAdvice isGroup={kind === 'groupphoto'} />
      )}
      <footer className={styles.actions}>
        <Button block size="large" icon="base-image" onClick={openAlbum}>
          {i18n.get(upload)}
        </Button>
        {kind !== 'presetphoto' && (
          <Button block size="large" type="secondary" onClick={openWorks}>
            <span>{i18n.getHtml('Remix_Upload_Button2', { name: brandConfig.productName })}</span>
          </Button>
        )}
      </footer>
    </div>
  )
}

/** What the item holds now. */
function PresentPicture({ item, className }: { item: PictureItem; className: string }) {
  const appId = useFormDraft(({ app }) => app.id)
  // The address of a picture on its way goes before the stored one, so a choice is visible before
  // the item itself has changed.
  const coming = useFormDraft(state => state.coming[item.id])
  const { width, height } = useFormDraft(({ content }) => resultShape(content))
  const address = coming ?? appFormAssetUrl(appId, item.imgData, item.path)
  // Leaves out just the image; the rest of the sheet still works.
  if (!address) return null
  // The cast is needed because `CSSProperties` knows no custom properties. A result of 300 by 200
  // gives a `--shape` of 1.5.
  return (
    <img
      src={cdnImageUrl(address, { resize: SHOWN_WIDTH })}
      alt=""
      className={className}
      style={{ '--shape': width / height } as CSSProperties}
    />
  )
}

/** Where in the group photo the face is, and who has it. */
function FixedFace({ face }: { face: FormItemOf<'cnet'> & { position: number } }) {
  const appId = useFormDraft(({ app }) => app.id)
  // There may be no group photo; the portrait is then shown alone.
  const group = useFormDraft(({ content }) => findItem(content, 'groupPhoto'))
  const shape = useFormDraft(({ content }) => resultShape(content))
  // Falsy without a group, so the test of `address` in the markup also protects the reading of
  // `group.maskBox`.
  const address = group && appFormAssetUrl(appId, group.imgData, group.path)
  // `position` counts the boxes of the layout from zero: a face with position 1 marks the second
  // box as current. The order of the boxes therefore decides who is marked.
  return (
    <section>
      <h3 className={styles.title}>{i18n.get('Remix_FaceReplace_Text')}</h3>
      <div className={styles.face}>
        {address && (
          <div className={styles.group}>
            <GroupPhotoPreview src={address} faceBoxes={group.maskBox} sizeInfo={shape}>
              {layout =>
                layout.boxes.map((box, position) => (
                  <FaceBox
                    key={box.join()}
                    box={box}
                    layout={layout}
                    isCurrent={position === face.position}
                  />
                ))
              }
            </GroupPhotoPreview>
          </div>
        )}
        <PresentPicture item={face} className={styles.portrait} />
      </div>
    </section>
  )
}

/**
 * Not used for references, so anything that isn't a group is a single face. The warning about
 * small pictures applies to both.
 */
function PhotoAdvice({ isGroup }: { isGroup: boolean }) {
  return (
    <section>
      <h3 className={styles.title}>{i18n.get('Remix_GoodvsBad_Text')}</h3>
      <div className={styles.examples}>
        {isGroup ? (
          <>
            <PhotoExample kind="clearFaces" label={i18n.get('Remix_Clear_Faces')} />
            <PhotoExample kind="onePerson" label={i18n.get('Remix_One_Person')} />
            <PhotoExample kind="notReal" label={i18n.get('Remix_Not_Real')} />
          </>
        ) : (
          <>
            <PhotoExample kind="clearFace" label={i18n.get('Remix_Clear_Face')} />
            <PhotoExample kind="incompleteFace" label={i18n.get('Remix_Face_Tip_Partial')} />
            <PhotoExample kind="faceCovered" label={i18n.get('Remix_Face_Tip_Occlusion')} />
          </>
        )}
        <PhotoExample kind="tooSmall" label={i18n.get('Remix_Too_Small')} />
      </div>
    </section>
  )
}
