/*
 * Serves what builders choose from: styles, control nets, sounds and actions. Styles pass a shared
 * filter on keyword, label and version before they are paged. Sounds and actions are first
 * narrowed to ids, then turned into their shown form, and only then matched by name. Recent
 * choices are not stored anywhere: they are worked out from the user's tasks for styles, and from
 * the user's own apps for sounds and actions.
 */
import type { ControlNet } from '#/foundation/api/records/forms'
import type { GenerateParams } from '#/foundation/api/records/runs'
import { newestFirst } from '../../content/newestFirst'
import type { Catalogue, StoredStyle } from '../../keeping/Catalogue'
import type { User } from '../../keeping/World'
import type { Platform } from '../../Platform'
import type { Api } from '../../serving/Api'
import type { Call } from '../../serving/Call'
import { CODE, Refusal } from '../../serving/codes'
import { isSecret } from '../../show/showApp'
import { listChoices, showActions, showSounds, showStyle } from '../../show/showForm'
import { showGalleryImage } from '../../show/showImage'
import { localName } from '../../users/localName'
import { toggle } from '../../util/toggle'

type Caller = User | undefined

/** What builders pick from: styles, control nets, sounds and actions. */
export function answerLibraries({ open, get, post }: Api, platform: Platform) {
  const { world, catalogue } = platform
  const { styles } = catalogue

  const listStyles = (call: Call<Caller>, from: StoredStyle[]) => {
    const keyword = call.text('keyword').toLowerCase()
    // The keyword may match the stored name or the localized one. Filtering keeps the order of its
    // input, so callers sort or pick beforehand.
    const isWanted = (style: StoredStyle) =>
      [style.name, localName(style.name)].some(name => name.toLowerCase().includes(keyword)) &&
      (!call.has('labelId') || style.labels.includes(call.text('labelId'))) &&
      (!call.has('sdVersion') || style.sdVersion === call.text('sdVersion'))
    return from.filter(isWanted)
  }
  // Keeps the order of the ids and drops those without a style, since flatMap flattens the empty
  // array away. The state is not looked at, so a style that has left state 10 can still appear
  // among favorites and recents.
  const pickStyles = (ids: string[]) => ids.flatMap(id => styles.styles.find(style => style.id === id) ?? [])
  const findStyle = (id: string) => {
    const style = styles.styles.find(other => other.id === id)
    if (!style) throw new Refusal(CODE.STYLE_OFFLINE, 'This style is not available any more')
    return style
  }

  open.get('/api/resources/v2/styles', call => {
    const isPopularFirst = call.number('sortType') === 200
    const online = styles.styles.filter(({ state }) => state === 10)
    const sorted = online.toSorted(
      isPopularFirst ? (a, b) => b.images - a.images : newestFirst(({ updateDate }) => updateDate),
    )
    return call.page(listStyles(call, sorted), style => showStyle(platform, style, call.user), { size: 32 })
  })
  // Takes a function instead of a list, so that the user's ids are read at each call and not once
  // when the route is set up.
  const showStyles = (ids: (user: User) => string[]) => (call: Call<User>) => {
    const found = listStyles(call, pickStyles(ids(call.user)))
    return call.page(found, style => ({ resource: showStyle(platform, style, call.user) }), { size: 32 })
  }
  get(
    '/api/resources/v2/styles/favorites',
    showStyles(user => user.likes.styles),
  )
  // findUsedStyles is declared further down and works here because function declarations are
  // hoisted; as a const it would throw while the routes are being set up.
  get('/api/resources/v2/styles/recents', showStyles(findUsedStyles))
  open.get('/api/resources/v2/styles/:id', call => showStyle(platform, findStyle(call.text('id')), call.user))
  open.get('/api/resources/v2/styles/:id/images', call => {
    // Images are found by plain text search in their param, so this must match the way it was
    // serialized, without a space after the colon. The closing quote keeps the id 12 from matching
    // 123.
    const mark = `"styleId":"${findStyle(call.text('id')).id}"`
    const images = Object.values(world.images).filter(({ isPublished: isShown, isDeleted, param, appId }) => {
      const app = world.apps[appId]
      // An image whose app is gone still shows; one whose app is secret to this viewer does not.
      return isShown && !isDeleted && param.includes(mark) && !(app && isSecret(app, call.user))
    })
    images.sort(newestFirst(({ createDate }) => createDate))
    return call.page(images, image => showGalleryImage(platform, image, call.user), { size: 32 })
  })
  post('/api/resources/v2/styles/:id/favorite', call => {
    const style = findStyle(call.text('id'))
    // findStyle accepts any state, so the state has to be checked here.
    if (style.state !== 10) throw new Refusal(CODE.STYLE_OFFLINE, 'This style is not available any more')
    call.user.likes.styles = toggle(call.user.likes.styles, style.id, call.flag('addition')).ids
  })

  function findUsedStyles(user: User): string[] {
    const runs = Object.values(world.tasks).filter(({ userId }) => userId === user.id)
    // The Set keeps the first of equal ids: A, B, A after reversing becomes A, B. Reversing in
    // place is harmless to the world, because filter has made a new array.
    const ids = runs.reverse().flatMap(({ param }) => (JSON.parse(param) as GenerateParams).styleId ?? [])
    return [...new Set(ids)]
  }

  const showNet = (net: Catalogue['styles']['controlNets'][number]): ControlNet => {
    return { ...net, gifImage: net.gifImage ?? '', hasGif: net.hasGif ?? false }
  }
  for (const version of [1, 2]) {
    open.get(`/api/resources/v${version}/control_net`, () => ({
      list: styles.controlNets.filter(net => net.version === version).map(showNet),
    }))
  }

  /** What a user's own apps hold, latest first. */
  const findUsed = (user: User, kind: 'sounds' | 'actions') =>
    Object.values(world.apps).flatMap(app => (app.userId === user.id ? listChoices(app)[kind] : []))
  // Works on the shown form, so the keyword is compared with the name that showSounds or
  // showActions returned.
  const isNamed =
    (call: Call<User>) =>
    ({ name }: { name: string }) => {
      return name.toLowerCase().includes(call.text('keyword').toLowerCase())
    }
  post('/api/resources/v1/audio-template/list', call => {
    const labelId = call.text('labelId')
    const ids = styles.sounds.filter(({ labels }) => !labelId || labels.includes(labelId)).map(({ id }) => id)
    return call.page(showSounds(platform, ids).filter(isNamed(call)), sound => sound, { size: 32 })
  })
  post('/api/resources/v1/audio-template/recents', call => {
    return call.page(
      showSounds(platform, findUsed(call.user, 'sounds')).filter(isNamed(call)),
      sound => sound,
    )
  })
  post('/api/resources/v1/action-template/list', call => {
    const labelId = call.text('labelId')
    // The selected filter counts only when it was sent; sent as false, it asks for the actions
    // whose selected is false.
    const isWanted = ({ labels, selected }: (typeof styles.actions)[number]) =>
      (!labelId || labels.includes(labelId)) &&
      (!call.isSent('selected') || selected === call.flag('selected'))
    const ids = styles.actions.filter(isWanted).map(({ id }) => id)
    return call.page(showActions(platform, ids).filter(isNamed(call)), action => action, { size: 32 })
  })
  post('/api/resources/v1/action-template/recents', call => {
    return call.page(
      showActions(platform, findUsed(call.user, 'actions')).filter(isNamed(call)),
      action => action,
    )
  })
}
