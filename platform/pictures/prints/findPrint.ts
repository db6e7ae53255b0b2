import type { Photo } from '../../sight/Seen'
import { keepFine, keepMarks } from '../guests/keepMarks'
import type { Print } from '../Sketch'
import { printAlbum } from '../settings/prints'
import type { DrawPrint } from './PrintScene'
import { isBand, printBand } from './printBand'
import { printCard } from './printCard'
import { actOut, printComic } from './printComic'
import { isFelted, printPage } from './printPage'
import { printPostcard } from './printPostcard'
import { printPoster } from './printPoster'
import { printRecipe } from './printRecipe'

/** What a prompt calls the sheet that it wants, in the languages in which people ask. */
const PRINTS: [RegExp, DrawPrint][] = [
  [
    /comic|manga|cómic|historieta|quadrinhos|漫画|漫畫|マンガ|만화|комикс|komik|çizgi roman|truyện tranh|การ์ตูน|कॉमिक|مصور/,
    printComic,
  ],
  [
    /recipe|receta|receita|rezept|レシピ|食谱|食譜|레시피|рецепт|resep|resipi|tarif|công thức|สูตรอาหาร|रेसिपी|وصفة/,
    printRecipe,
  ],
  [
    /postcard|postal\b|postkarte|はがき|明信片|엽서|открытк|kartu pos|poskad|kartpostal|bưu thiếp|โปสการ์ด|पोस्टकार्ड|بطاقة بريدية/,
    writePostcard,
  ],
  [/record sleeve|album cover|record cover/, writeSleeve],
  [
    /poster|cartel|cartaz|plakat|ポスター|海报|海報|포스터|плакат|afiş|áp phích|โปสเตอร์|पोस्टर|ملصق/,
    printPoster,
  ],
  [/\bpage of|encyclop|field guide|nature guide|lexikon|herbari/, printPage],
  [
    /card|invitation|letter|headline|caption|heading|title|menu|flyer|cover|certificate|einladung|karte|invitación|tarjeta|convite|cartão/,
    printCard,
  ],
]

export function findPrint({ wish }: Print): DrawPrint | undefined {
  const words = wish.toLowerCase()
  return PRINTS.find(([pattern]) => pattern.test(words))?.[1]
}

/** Whether people are drawn on a sheet, in colours and by day, and not shown as in their photo. */
export const isDrawn = (draw: DrawPrint) => draw === printComic

/** The photos as a sheet needs them: a comic shows the same person in several moods. */
export async function readyForPrint(photos: Photo[], draw: DrawPrint, wish: string): Promise<Photo[]> {
  if (showsBand(draw, photos[0]?.seen)) return [await printBand(photos[0], wish)]
  if (draw !== printComic) return photos.map(keepMarks)
  return photos.length === 1 ? actOut(photos[0]) : photos.map(keepFine)
}

/** Whether no medium may change a sheet. */
export const isAsPrinted = (draw: DrawPrint, wish: string, seen?: Pick<Photo['seen'], 'faces'>) =>
  showsBand(draw, seen) || (draw === printPage && isFelted(wish))

/** Whether a sheet shows a band, in inks of its own that no other medium changes. */
const showsBand = (draw: DrawPrint, seen?: Pick<Photo['seen'], 'faces'>) =>
  draw === writeSleeve && Boolean(seen && isBand(seen))

function writePostcard(scene: Parameters<DrawPrint>[0]) {
  if (scene.guests.length) printPostcard(scene, scene.texts.join('\n'))
  else printCard(scene)
}

function writeSleeve(scene: Parameters<DrawPrint>[0]) {
  const [title = '', line = ''] = scene.texts
  if (scene.guests.length) printAlbum({ ...scene, text: `"${title}", ${line}, the artist` })
  else printCard(scene)
}
