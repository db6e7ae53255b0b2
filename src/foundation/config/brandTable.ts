/*
 * Lists the known brands under their package ids, each with its origin code and product name.
 * `brand` adds the business type that all rows share, so a row states only what differs.
 */
import { AppOrigin } from './AppOrigin'

type BrandEntry = { appOrigin: AppOrigin; product: string; businessType: 'ORVO' }

/**
 * `brand(AppOrigin.ORVO, 'orvo')` gives origin `'20000'`, product `'orvo'` and type `'ORVO'`. That
 * product is in small letters while the others start with a capital, so mind the case when
 * comparing names.
 */
const brand = (appOrigin: AppOrigin, product: string): BrandEntry => ({
  appOrigin,
  product,
  businessType: 'ORVO',
})

/** The brands that the server knows, by their Android app. The build checks a brand's own file against them. */
export const BRAND_TABLE = {
  'app.teskel.art': brand(AppOrigin.TESKEL, 'Teskel'),
  'app.sorrel.art': brand(AppOrigin.SORREL, 'Sorrel'),
  'app.brisca.art': brand(AppOrigin.BRISCA, 'Brisca'),
  'app.ferro.art': brand(AppOrigin.FERRO, 'Ferro'),
  'app.wembra.art': brand(AppOrigin.WEMBRA, 'Wembra'),
  'app.lunor.art': brand(AppOrigin.LUNOR, 'Lunor'),
  'app.quillo.art': brand(AppOrigin.QUILLO, 'Quillo'),
  'app.duomira.art': brand(AppOrigin.DUOMIRA, 'Duomira'),
  'app.kestra.art': brand(AppOrigin.KESTRA, 'Kestra'),
  'app.orvo.art': brand(AppOrigin.ORVO, 'orvo'),
  'app.vexil.art': brand(AppOrigin.VEXIL, 'Vexil'),
  'app.olvane.art': brand(AppOrigin.OLVANE, 'Olvane'),
  'app.zaffo.art': brand(AppOrigin.ZAFFO, 'Zaffo'),
  'app.mirevo.art': brand(AppOrigin.MIREVO, 'Mirevo'),
  'app.gorvin.art': brand(AppOrigin.GORVIN, 'Gorvin'),
  'app.tavero.art': brand(AppOrigin.TAVERO, 'Tavero'),
  'app.nimbra.art': brand(AppOrigin.NIMBRA, 'Nimbra'),
}
