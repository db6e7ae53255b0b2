import { create } from 'zustand'
import { appBuildApi } from '#/foundation/api/appBuildApi'
import { dataOf } from '#/foundation/api/dataOf'
import { publicationApi } from '#/foundation/api/publicationApi'
import type { ControlNet, SizeId } from '#/foundation/api/records/forms'
import { templatedAssetUrl } from '#/foundation/media/assetUrls'

interface FormCatalogue {
  controlNets: ControlNet[]
  sizes: { sizeId: SizeId; width: number; height: number }[]
}

/** What belongs to every form. It is there as soon as one is open. */
export const useFormCatalogue = create<FormCatalogue>()(() => ({ controlNets: [], sizes: [] }))

export async function loadFormCatalogue(): Promise<FormCatalogue> {
  const present = useFormCatalogue.getState()
  if (present.controlNets.length) return present
  const [nets, info] = await Promise.all([appBuildApi.getControlNets(2), publicationApi.getAppFrontInfo()])
  const catalogue = {
    controlNets: dataOf(nets).list.map(showControlNet),
    sizes: dataOf(info).imageSize.common,
  }
  useFormCatalogue.setState(catalogue)
  return catalogue
}

const showControlNet = (net: ControlNet): ControlNet => ({
  ...net,
  coverImage: templatedAssetUrl('controlNetImage', net.coverImage),
  gifImage: net.hasGif ? templatedAssetUrl('controlNetImage', net.gifImage) : '',
})
