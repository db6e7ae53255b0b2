import type { FormItem } from '#/foundation/api/records/forms'
import type { Print } from '../pictures/Sketch'
import type { Given } from './Flow'

const INPUT = /\$\{([^}]+)\}/g
/** What stands before an input that is to be read in the picture. */
const LETTERING =
  /letter|head(?:ing|line)|caption|title|\bname|line|sentence|verse|\btexts?\b|word|say|bubble|panel|["“„«「『]$|überschrift|titel|schrift|spruch|título|texto|frase|letrero|judul|tulisan|tajuk|teks|başlık|yazı|tiêu đề|chữ|заголов|надпис|текст|назван|عنوان|نص|كلمات|शीर्षक|लिखा|文字|題|见出し|見出し|セリフ|标题|標題|台词|台詞|제목|글자|대사|ชื่อ|ข้อความ|ตัวอักษร/iu
/** Texts that only tell how it is to look. */
const MOOD =
  /colou?r|light|mood|style|feeling|farbe|licht|stimmung|stil|luz|estilo|ambiente|cor\b|warna|cahaya|suasana|renk|ışık|màu|ánh sáng|цвет|свет|стил|настроен|لون|ضوء|أسلوب|रंग|रोशनी|शैली|色|光|雰囲気|风格|風格|气氛|氣氛|색|빛|분위기|สี|แสง|บรรยากาศ/iu

/** The texts that a picture is to have in it; nothing if there are none. */
export function readPrint(items: FormItem[], arrived: Map<string, Given>): Print | undefined {
  const prompt = items.find(item => item.type === 'description')
  if (prompt?.type !== 'description') return undefined
  const texts: string[] = []
  const subjects: string[] = []
  for (const { 1: port, index } of prompt.text.matchAll(INPUT)) {
    const given = arrived.get(port)
    if (!given || !('text' in given)) continue
    const [clause = ''] = prompt.text
      .slice(0, index)
      .split(/[,;.]\s/)
      .slice(-1)
    // Whoever types a wish into a form wants to see it, not to read it.
    const isWritten = given.shows !== undefined && clause.trim() !== '' && !MOOD.test(clause)
    if (isWritten || LETTERING.test(clause)) {
      texts.push(given.text)
      subjects.push(given.shows ?? given.text)
    }
  }
  return texts.length
    ? { wish: prompt.text.replace(INPUT, ''), texts, subject: subjects.join(', ') }
    : undefined
}
