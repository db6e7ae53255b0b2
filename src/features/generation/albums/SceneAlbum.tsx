/*
 * Offers the apps of one scene as cards under a result and runs the tapped one on the result's
 * first photo. The card for the user's own wishes goes through `customise` instead, which may hand
 * clothes back through `onClothes`. One piece of state links the two ways: `chosenId` names the
 * app that is marked, and `undefined` means that the custom card is. Both ways set the strip busy
 * for as long as they are awaited and share `intend` for the analytics event.
 */
import { useEffect, useState } from 'react'
import { taskContexts } from '#/analytics/context/taskContexts'
import { tracker } from '#/analytics/tracker'
import { CoverMedia } from '#/domain/apps/cards/CoverMedia'
import { UseLimitVipBadge } from '#/domain/apps/cards/UseLimitVipBadge'
import { createSceneList } from '#/domain/apps/lists/sceneLists'
import { parseAppDetail } from '#/domain/apps/model/parseAppDetail'
import { useIsAppLocked } from '#/domain/apps/useIsAppLocked'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import { listResultPhotos, type Result } from '#/domain/runs/model/readResult'
import { StudioTool } from '#/domain/runs/model/studioTools'
import { runApp } from '#/domain/runs/start/runApp'
import type { UserSceneItem } from '#/foundation/api/records/apps'
import type { ApplicationId } from '#/foundation/api/records/common'
import { UserScene, userSceneName } from '#/foundation/api/userSceneApi'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase, prefixedAssetUrl } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import type { IconSource } from '#/ui-kit/icons/SvgIcon'
import { AlbumCard, AlbumStrip } from './AlbumStrip'
import styles from './AlbumStrip.module.css'
import type { AlbumScene } from './albumOf'
import { customise } from './customise'
import { withPhotos } from './withPhotos'

const WIDTH = '240'

/**
 * Names the tool for analytics. Both tables need an entry for each `AlbumScene`, so a new scene
 * has to be added here as well.
 */
const TOOLS = { [UserScene.DressUp]: StudioTool.DressUp, [UserScene.IDPhoto]: StudioTool.IDPhoto }
const CUSTOM_ICONS: Record<AlbumScene, IconSource> = {
  [UserScene.DressUp]: 'base-upload',
  [UserScene.IDPhoto]: 'base-control',
}

interface SceneAlbumProps {
  image: Result
  scene: AlbumScene
}

/** Other apps of the same kind under a result. A tap runs one at once, on the photo that the result was made from. */
export function SceneAlbum({ image, scene }: SceneAlbumProps) {
  // Made once per mount, so a later change of `scene` alone does not swap the list.
  const [store] = useState(() => createSceneList(scene))
  // Who chose the app on its own page goes on among its neighbours there.
  const [startLabel] = useState(() => taskContexts.of(image.traceId).tag_id)
  // Order matters: the photo comes first, and a second picture is taken for clothes. The line
  // below uses it for the dress-up scene only.
  const [photo, ownClothes] = listResultPhotos(image)
  const [clothes, setClothes] = useState(scene === UserScene.DressUp ? ownClothes : undefined)
  // A dress-up result with a second picture starts with the custom card marked. Otherwise the app
  // that made the result is marked, if it is known.
  const [chosenId, setChosenId] = useState<ApplicationId | undefined>(clothes ? undefined : image.appId)
  const [isBusy, setIsBusy] = useState(false)
  const user_scene = userSceneName(image) ?? ''

  useEffect(() => tracker.exposure.others_filters_popup_show({ user_scene }), [user_scene])

  // Shared with `customise`, so that both ways report the same event and differ in the app id
  // only.
  function intend(appId: string) {
    tracker.action.generate_intention({
      app_id: appId,
      ability_name: TOOLS[scene],
      object_type: 'image',
      generate_location: 'create',
      origin: 'task_list',
      user_scene,
    })
  }

  async function run({ resource }: UserSceneItem) {
    const { appDetailData: app, completeFormNode } = parseAppDetail(resource)
    // Comes before the guard below, so the wish is counted even if the tap starts no run.
    intend(app.id)
    // Without a photo there is nothing to run on, and a tap during a run is dropped rather than
    // queued.
    if (!photo || isBusy) return
    // This id must be of the same kind as the one that `renderCard` compares,
    // `item.resource.resource.id`, or no card would be marked.
    setChosenId(app.resource.id)
    setIsBusy(true)
    // Only the photo is passed, not the clothes, so just the first free picture input is filled.
    await runApp({ app, formNode: withPhotos(deriveConsumeItems(completeFormNode), [photo]) })
    setIsBusy(false)
  }

  async function runCustom() {
    // Clothes that are on already are not what somebody wants who taps them.
    const wornBefore = chosenId === undefined ? undefined : clothes
    // Has to follow the line that works out `wornBefore`. Example: with app 7 marked and a coat
    // known, the tap wears the coat again; a second tap finds `undefined` and asks for other
    // clothes.
    setChosenId(undefined)
    setIsBusy(true)
    // For an ID photo this ends once the popup has been opened, and `onClothes` is not called.
    await customise(image, scene, { clothes: wornBefore, onClothes: setClothes, intend })
    setIsBusy(false)
  }

  return (
    <AlbumStrip
      store={store}
      startLabel={startLabel}
      isBusy={isBusy}
      custom={{
        icon: CUSTOM_ICONS[scene],
        picture: clothes && cdnImageUrl(prefixedAssetUrl(clothes.filename, clothes.path), { resize: WIDTH }),
        isChosen: chosenId === undefined,
        onPress: () => void runCustom(),
      }}
      chosenId={chosenId}
      renderCard={item => (
        <AppCard
          key={item.id}
          item={item}
          isChosen={item.resource.resource.id === chosenId}
          onPress={() => void run(item)}
        />
      )}
      empty={i18n.get(scene === UserScene.DressUp ? 'Album_Empty_Title' : 'Filters_Empty_Title')}
    />
  )
}

interface AppCardProps {
  item: UserSceneItem
  isChosen: boolean
  onPress: () => void
}

function AppCard({ item, isChosen, onPress }: AppCardProps) {
  const isLocked = useIsAppLocked(item.resource)
  // A video cover keeps its plain address; only still pictures go through the CDN resize.
  const url = joinStaticBase(item.coverUrl)
  return (
    <AlbumCard label={item.resource.name} isChosen={isChosen} onPress={onPress}>
      <CoverMedia
        src={isVideoFileName(url) ? url : cdnImageUrl(url, { resize: WIDTH })}
        className={styles.cover}
      />
      {isLocked && <UseLimitVipBadge width={20} height={10} className={styles.lock} />}
    </AlbumCard>
  )
}
