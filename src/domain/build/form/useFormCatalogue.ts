/*
 * Fetches the control nets and picture sizes that forms share and keeps them in a zustand store,
 * so later calls are answered without a request. The names of the default styles are fetched along
 * with them, but go to nameDefaultStyle and not into the store.
 */
import { create } from 'zustand'
import { DEFAULT_STYLE_IDS, nameDefaultStyle } from '#/domain/forms/model/createDefaultStyle'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { Id } from '#/foundation/api/records/common'
import type { ControlNet, SizeId } from '#/foundation/api/records/forms'
import { styleApi } from '#/foundation/api/styleApi'
import { templatedAssetUrl } from '#/foundation/media/assetUrls'

interface FormCatalogue {
  controlNets: ControlNet[]
  sizes: { sizeId: SizeId; width: number; height: number }[]
}

/** What belongs to every form. It is there as soon as one is open. */
export const useFormCatalogue = create<FormCatalogue>()(() => ({ controlNets: [], sizes: [] }))

export async function loadFormCatalogue(): Promise<FormCatalogue> {
  const present = useFormCatalogue.getState()
  // An empty list counts as not loaded, so the next call asks again.
  if (present.controlNets.length) return present
  // Only the first two replies are read, so new requests belong behind them. If either of these
  // fails, the whole load rejects and the store stays as it was.
  const [nets, info] = await Promise.all([
    appBuildApi.getControlNets(2),
    publicationApi.getAppFrontInfo(),
    ...DEFAULT_STYLE_IDS.map(nameStyle),
  ])
  const catalogue = {
    controlNets: dataOf(nets).list.map(showControlNet),
    sizes: dataOf(info).imageSize.common,
  }
  useFormCatalogue.setState(catalogue)
  return catalogue
}

/** Without its name in the user's language, a style has the one of the settings. */
const nameStyle = async (id: Id) => {
  // A failed request becomes undefined here, so a missing style name can't make the catalogue
  // fail.
  const reply = await styleApi.getStyle(id).catch(() => undefined)
  if (reply?.code === 0) nameDefaultStyle(reply.data)
}

const showControlNet = (net: ControlNet): ControlNet => ({
  ...net,
  coverImage: templatedAssetUrl('controlNetImage', net.coverImage),
  gifImage: net.hasGif ? templatedAssetUrl('controlNetImage', net.gifImage) : '',
})
