/*
 * Makes the picture of a painting node: what has arrived fills its form, the form gives the
 * wishes, and `imagine` turns these into content for a file.
 */
import { seedOf } from '../keeping/ids'
import { readForm, readFormRun, SIZES } from '../runs/formAnswers'
import { imagine } from '../runs/imagine'
import { readPrint } from './readPrint'
import type { Made, Work } from './Work'

/** A picture node: its own form, with words and pictures from the nodes before it. */
export function paint({ platform, task, step, arrived, seed }: Work): Made {
  const items = readForm(step.node.form)
  const print = readPrint(items, arrived)
  const wishes = readFormRun(task.appId, items, {
    description: [...arrived].flatMap(([id, given]) => {
      return 'text' in given ? { id, value: given.shows ?? given.text } : []
    }),
    cnet: [...arrived].flatMap(([id, given]) => {
      if (!('file' in given)) return []
      // Cuts behind the last slash: `a/b/c.jpg` gives `a/b/` and `c.jpg`. Without a slash the path
      // is empty and the whole is the name.
      const end = given.file.lastIndexOf('/') + 1
      return { id, path: given.file.slice(0, end), imageUrl: given.file.slice(end) }
    }),
  })
  const prompt = wishes.prompt || step.node.title
  // The seed mixes prompt and step seed, so either one changes the picture.
  const content = imagine(platform, task.appId, { ...wishes, prompt, print }, seedOf(`${prompt}${seed}`))
  const { width, height } = SIZES[wishes.sizeId]
  return { picture: { content, creationInfo: `size:${width}*${height}` } }
}
