/*
 * Builds the Express app of a platform by mounting its handlers in a fixed order. A request first
 * passes the steps that concern every answer, then the servers for the host, assets, articles,
 * sign-in, workbench and store, and after them the router of the Api. The functions in ANSWERS
 * fill that Api before its router is created, and all of them share the one platform.
 */
import express, { type Express } from 'express'
import { answerAccount } from '../api/account'
import { answerAnalytics } from '../api/analytics'
import { answerAppDetail } from '../api/app-detail'
import { answerArticles } from '../api/articles'
import { answerOwnApps } from '../api/builder/apps'
import { answerCanvases } from '../api/builder/canvases'
import { answerLibraries } from '../api/builder/libraries'
import { answerPublishing } from '../api/builder/publishing'
import { answerChatbot } from '../api/chatbot'
import { answerComments } from '../api/comments'
import { answerCommerce } from '../api/commerce'
import { answerDevelopers } from '../api/developers'
import { answerFeed } from '../api/feed'
import { answerFoundation } from '../api/foundation'
import { answerGeneration } from '../api/generation'
import { answerImages } from '../api/images'
import { answerSearch } from '../api/search'
import { answerSocial } from '../api/social'
import { answerStudio } from '../api/studio'
import { answerTemplates } from '../api/templates'
import { answerUploads } from '../api/uploads'
import { serveHost } from '../host/serveHost'
import type { Platform } from '../Platform'
import { compressAnswers } from '../runs/compressAnswers'
import { resumeTasks } from '../runs/tasks'
import { Api, answerFailure } from '../serving/Api'
import { serveArticles } from '../serving/serveArticles'
import { serveAssets } from '../serving/serveAssets'
import { serveSignIn } from '../sign-in/serveSignIn'
import { serveStore } from '../store/serveStore'
import { serveSubscriptions } from '../store/serveSubscriptions'
import { findSessionUser } from '../users/sessions'
import { currentTime } from '../util/clock'
import { drawAddresses } from '../workbench/drawAddresses'
import { serveWorkbench } from '../workbench/serveWorkbench'

/**
 * Each is called once with the same Api and the platform, before the router is created.
 */
const ANSWERS = [
  answerAccount,
  answerAnalytics,
  answerAppDetail,
  answerArticles,
  answerOwnApps,
  answerPublishing,
  answerLibraries,
  answerCanvases,
  answerChatbot,
  answerComments,
  answerCommerce,
  answerFeed,
  answerFoundation,
  answerGeneration,
  answerImages,
  answerDevelopers,
  answerSearch,
  answerSocial,
  answerStudio,
  answerTemplates,
  answerUploads,
]

/** Everything that answers over HTTP. What it does not know is left to the server that it is mounted on. */
export function createApp(platform: Platform): Express {
  const { world, faults, files } = platform
  const app = express()
  app.disable('x-powered-by')
  app.use(compressAnswers)
  app.use(faults.middleware)
  // Comes before the handlers, so that it also sees the requests they finish themselves. Node adds
  // its own Date only where none is set, so answers carry the platform's clock. Any request but a
  // GET counts as a change once its answer has been sent, even if it was refused.
  app.use((request, response, next) => {
    response.set('Date', new Date(currentTime()).toUTCString())
    if (request.method !== 'GET') response.once('finish', () => platform.noteChange())
    next()
  })
  serveHost(app)
  serveAssets(app, files)
  serveArticles(app, platform)
  serveSignIn(app, platform)
  serveWorkbench(app, platform)
  serveStore(app, platform)
  serveSubscriptions(app, platform)
  // The user is looked up from the cookie through this callback, which gets the request itself, so
  // nothing about a session is fixed when the app is built.
  const api = new Api(request => findSessionUser(world, request.header('cookie')))
  for (const answer of ANSWERS) answer(api, platform)
  // api.routes is read when the page is asked for, not when the app is built.
  app.get('/platform/requests', (_request, response) => void response.send(drawAddresses(api.routes)))
  // Runs with each call of createApp, so a second app for the same platform would call it again.
  resumeTasks(platform)
  app.use(api.createRouter())
  // Express hands an error on to what was mounted later, so this has to stay last.
  app.use(answerFailure)
  return app
}
