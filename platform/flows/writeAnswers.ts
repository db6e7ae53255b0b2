import { hashText } from '../pictures/kit/chance'
import { SIZES } from '../runs/formAnswers'
import { CODE } from '../serving/codes'
import type { Written } from '../writer/write'
import type { Made, Work } from './Work'

/** Whoever writes down a dish looks at its photo. */
const COOKS = /\b(?:dish|recipe|cook|meal)/i

/** A text node: its prompt with everything that has arrived. */
export async function writeAnswers({ platform, step, arrived, seed, reader }: Work): Promise<Made> {
  const { prompt, outputConfig = [] } = step.node.llmInfo ?? {}
  const answers: string[] = []
  const filled = (prompt?.text ?? '').replace(/\$\{([^}]+)\}/g, (_, port) => {
    const given = arrived.get(port)
    const text = given && 'text' in given ? given.text : ''
    answers.push(text)
    return text
  })
  const outputs = outputConfig.map(output => ({ defaultContent: '', ...output }))
  const photo = [...arrived.values()].find(given => 'file' in given)
  const sees = photo && COOKS.test(filled) ? await platform.files.findFood(photo.file) : undefined
  // Half a megabyte of words that nobody needs before.
  const { writeTexts } = await import('../writer/write')
  // Another photo, another dish.
  const own = photo && sees ? seed + hashText(photo.file) : seed
  const texts = writeTexts({ prompt: filled, answers, outputs, seed: own, reader, sees })
  if (texts) return step.isFinal ? { texts, picture: printTexts(texts, seed) } : { texts }
  return { failure: { code: CODE.UNSAFE_CONTENT, msg: 'This content is against our guidelines' } }
}

/** The result of an app is a picture, even where the last word is a text. */
function printTexts(texts: Written[], seed: number) {
  const { width, height } = SIZES[2]
  const subject = texts[0]?.shows ?? ''
  const print = { wish: 'a card', texts: texts.map(({ text }) => text), subject }
  const sketch = { seed, prompt: subject, isFree: true, width, height, print }
  return { content: { kind: 'picture', sketch }, creationInfo: `size:${width}*${height}` } as const
}
