import type { App, User } from '../../keeping/World'
import type { Platform } from '../../Platform'
import { readForm, readGraph } from '../../runs/formAnswers'
import { CODE, Refusal } from '../../serving/codes'

const FACE_SWAP = 101
export const LARGE_WORKFLOW = 106
/** So many pictures and so many films may anybody's workflow make. */
const MOST_NODES = 5

export const hasStitcher = ({ node }: Pick<App, 'node'>) =>
  readGraph(node).vertexes.some(({ type }) => type === '2060')

/** Some things only some creators may build. Whoever copies an app may keep what it has. */
export function checkRights({ world }: Platform, app: App, { whiteType }: User) {
  const swapsFaces = readForm(app.form).some(({ type }) => type === 'faceSwap')
  if (swapsFaces && !whiteType.includes(FACE_SWAP))
    throw new Refusal(CODE.REFUSED, 'Only some creators may swap faces')
  if (whiteType.includes(LARGE_WORKFLOW)) return
  const source = app.forkedFrom ? world.apps[app.forkedFrom] : undefined
  const { vertexes } = readGraph(app.node)
  const isLarge = ['2010', '2050'].some(
    kind => vertexes.filter(({ type }) => type === kind).length > MOST_NODES,
  )
  if (isLarge || (hasStitcher(app) && !(source && hasStitcher(source))))
    throw new Refusal(CODE.REFUSED, 'Only some creators may build workflows of this size')
}
