import { FORM_V2_SIZE_PRESETS, type SizePreset } from '#/foundation/config/formConstants'
import type { FormItemOf } from '../model/FormItem'

/** The shapes that the creator leaves to the user. */
export const offeredSizes = ({ chooseSize }: FormItemOf<'size'>): SizePreset[] =>
  FORM_V2_SIZE_PRESETS.filter(({ sizeId }) => !((chooseSize >> Number(sizeId)) & 1))
