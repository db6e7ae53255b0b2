/*
 * Serves the page of a published app, its posts, likes and share count, and lets its owner change
 * who sees it. Every route first goes through findPublished with the caller, so finding and access
 * are decided in one place.
 */
import { newestFirst } from '../content/newestFirst'
import type { Platform } from '../Platform'
import type { Api } from '../serving/Api'
import { CODE, Refusal } from '../serving/codes'
import { findPublished, showAskedPublication, showPublication } from '../show/showApp'
import { showPost } from '../show/showPost'
import { likeApp } from '../users/deeds'
import { isMember } from '../users/rights'

/** One published app: its page, likes and shares. */
export function answerAppDetail({ open, get, post, patch }: Api, platform: Platform) {
  const { world } = platform

  open.get('/api/community/v1/publications/:id', call => {
    return showAskedPublication(platform, findPublished(platform, call.text('id'), call.user), call)
  })
  get('/api/community/v1/publications/appId/:appId', call => {
    return showPublication(platform, findPublished(platform, call.text('appId'), call.user), call.user)
  })

  open.get('/api/community/v1/publications/:id/posts', call => {
    const { id } = findPublished(platform, call.text('id'), call.user)
    // A post belongs to the app of its first picture. Posts without pictures, or whose first
    // picture is gone, match no app.
    const posts = Object.values(world.posts).filter(({ imageIds }) => world.images[imageIds[0]]?.appId === id)
    posts.sort(newestFirst(({ publishDate }) => publishDate))
    return call.page(posts, row => showPost(platform, row, call.user, call.text('language')), {
      size: 8,
    })
  })

  post('/api/community/v1/publications/:id/favorite', call => {
    const app = findPublished(platform, call.text('id'), call.user)
    likeApp(platform, call.user, app, call.flag('addition'))
  })

  open.post('/api/community/v1/publications/:id/share', call => {
    // Open to visitors too, and each request adds one.
    findPublished(platform, call.text('id'), call.user).publication.shareTotal++
  })

  patch('/api/community/v1/publications/:id/update-visibility', call => {
    const app = findPublished(platform, call.text('id'), call.user)
    if (app.userId !== call.user.id) throw new Refusal(CODE.NOT_YOURS, 'This app belongs to somebody else')
    // Any value but 10 makes the app public. Membership is asked only for going private, so a
    // former member can still open the app up again.
    const isPrivate = call.number('visibility') === 10
    if (isPrivate && !isMember(call.user)) throw new Refusal(CODE.REFUSED, 'Private apps are for members')
    app.publication.visibility = isPrivate ? 10 : 0
  })
}
