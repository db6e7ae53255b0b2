/*
 * Shows a strip of background templates for one result, with a first choice that opens the
 * background editor popup instead. A tap on a template marks its card, sets the strip busy and
 * awaits `changeBackground` with the result and the template's picture. The mark and the busy
 * state live here, while `AlbumStrip` draws the list from the store it is given.
 */
import { useState } from 'react'
import { type BackgroundTemplate, createBackgroundList } from '#/domain/apps/lists/sceneLists'
import type { Result } from '#/domain/runs/model/readResult'
import { changeBackground } from '#/domain/runs/tools/changeBackground'
import { findLift } from '#/features/generation/result/openResultEditor'
import type { Id } from '#/foundation/api/records/common'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { PopupId } from '#/foundation/popupIds'
import { openStack } from '#/navigation/popupStack'
import { AlbumCard, AlbumStrip } from './AlbumStrip'
import styles from './AlbumStrip.module.css'

const WIDTH = '240'

/** Other places for what stands before a new background. */
export function BackgroundAlbum({ image }: { image: Result }) {
  // The function itself is handed over as the initialiser, so one list is made per mount and a new
  // render keeps it.
  const [store] = useState(createBackgroundList)
  const [chosenId, setChosenId] = useState<Id>()
  const [isBusy, setIsBusy] = useState(false)

  async function choose({ id, image: background }: BackgroundTemplate) {
    // Marked before the wait, so the card answers the tap at once.
    setChosenId(id)
    setIsBusy(true)
    await changeBackground(image, { background })
    setIsBusy(false)
  }

  return (
    <AlbumStrip
      store={store}
      isBusy={isBusy}
      custom={{
        icon: 'base-control',
        isChosen: false,
        // `findLift()` is called on the press, not while rendering, so it works on the screen as
        // it stands then.
        onPress: () => openStack(PopupId.CustomizeBackground, { imageInfo: image, animParams: findLift() }),
      }}
      chosenId={chosenId}
      renderCard={(item, index) => (
        <AlbumCard
          key={item.id}
          label={`${i18n.get('Background_Edit_Upload_Title')} ${index + 1}`}
          isChosen={item.id === chosenId}
          onPress={() => void choose(item)}
        >
          <img
            src={cdnImageUrl(joinStaticBase(item.image), { resize: WIDTH })}
            alt=""
            className={styles.cover}
          />
        </AlbumCard>
      )}
      empty={i18n.get('Background_Image_Empty_Placeholder')}
    />
  )
}
