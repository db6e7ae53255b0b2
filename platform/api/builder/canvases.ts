/*
 * Serves canvas templates: a filtered list, one template with its content, the labels, a user's
 * favorites and the making of new templates. The open list and the favorites share one filter, and
 * rows leave through a projection that depends on who is looking. Templates live in the world's
 * canvases table, while the liked ids live on the user.
 */
import { CANVAS_SIZES } from '#/domain/canvases/model/canvasSizes'
import { newestFirst } from '../../content/newestFirst'
import type { User } from '../../keeping/World'
import type { Platform } from '../../Platform'
import type { Api } from '../../serving/Api'
import type { Call } from '../../serving/Call'
import { CODE, Refusal } from '../../serving/codes'
import { withLocalName } from '../../users/localName'
import { isRecord } from '../../util/isRecord'
import { readJson } from '../../util/readJson'
import { toggle } from '../../util/toggle'

const NAME_LENGTH = 80

type Caller = User | undefined

/** Templates for the canvases of an app. */
export function answerCanvases({ open, get, post }: Api, platform: Platform) {
  const { world, catalogue } = platform

  // Takes the viewer first, so that the result can be handed to call.page as a row mapper. It
  // leaves the content out; only the route for a single template adds it.
  const showCanvas =
    (viewer: Caller) =>
    ({ id, name, size, cover }: (typeof world.canvases)[string]) => {
      return { id, name, size, coverImage: cover, isFavored: viewer?.likes.canvases.includes(id) ?? false }
    }
  const listCanvases = (call: Call<Caller>) => {
    const name = call.text('name').toLowerCase()
    const size = call.number('size')
    // A size of 0 switches the size filter off, because !size is then true.
    return Object.values(world.canvases)
      .filter(canvas => canvas.name.toLowerCase().includes(name) && (!size || canvas.size === size))
      .filter(({ labels }) => !call.has('labelId') || labels.includes(call.text('labelId')))
      .sort(newestFirst(() => ''))
  }
  const findCanvas = (id: string) => {
    // Object.hasOwn keeps inherited names such as "constructor" from passing as a template id.
    if (!Object.hasOwn(world.canvases, id))
      throw new Refusal(CODE.REFUSED, 'This template does not exist any more')
    return world.canvases[id]
  }
  open.get('/api/resources/v1/canvas-templates', call => call.page(listCanvases(call), showCanvas(call.user)))
  open.get('/api/resources/v1/canvas-templates/labels', () => ({
    list: catalogue.canvases.labels.map(withLocalName),
  }))
  get('/api/resources/v1/canvas-templates/favorites', call => {
    const liked = listCanvases(call).filter(({ id }) => call.user.likes.canvases.includes(id))
    return call.page(liked, canvas => ({ resource: showCanvas(call.user)(canvas) }))
  })
  open.get('/api/resources/v1/canvas-templates/:id', call => {
    const canvas = findCanvas(call.text('id'))
    return { ...showCanvas(call.user)(canvas), content: canvas.content }
  })
  post('/api/resources/v1/canvas-templates/:id/favorite', call => {
    const { id } = findCanvas(call.text('id'))
    call.user.likes.canvases = toggle(call.user.likes.canvases, id, call.flag('addition')).ids
  })
  post('/api/resources/v1/canvas-templates', call => {
    if (!call.user.whiteType.includes(80))
      throw new Refusal(CODE.NOT_YOURS, 'Only template makers can do this')
    const content = call.text('content')
    // The content is JSON whose json field is itself JSON text, so it is read twice. {"json":"{}"}
    // passes, while {"json":"5"} is refused because 5 is not a record.
    if (!isRecord(readJson(String((readJson(content) as { json?: unknown } | undefined)?.json))))
      throw new Refusal(CODE.BAD_PARAMETER, 'This template holds no canvas')
    const size = call.text('size') in CANVAS_SIZES ? (call.number('size') as keyof typeof CANVAS_SIZES) : 1
    const id = platform.createId()
    const cover = `${id}.jpg`
    const name = call.words('name', NAME_LENGTH)
    // The row keeps only the bare file name, such as abc.jpg for the id abc; the folder is added
    // here.
    platform.files.place(`assets/canvas/cover_image/${cover}`, { kind: 'canvas', id })
    world.canvases[id] = {
      id,
      userId: call.user.id,
      name,
      size,
      labels: [],
      content,
      cover,
    }
  })
}
