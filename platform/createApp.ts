/*
 * Puts the HTTP side of a platform together: fault handling and change tracking first, then the
 * host, assets and workbench, and last the router of an Api that the functions in ANSWERS have
 * filled.
 */
import express, { type Express } from 'express'
import { Api } from './Api'
import { answerAccount } from './api/account'
import { answerAnalytics } from './api/analytics'
import { answerFoundation } from './api/foundation'
import { serveHost } from './host/serveHost'
import type { Platform } from './Platform'
import { serveAssets } from './serveAssets'
import { findSessionUser } from './sessions'
import { serveWorkbench } from './workbench'

const ANSWERS = [answerAccount, answerAnalytics, answerFoundation]

/** Everything that answers over HTTP. What it does not know is left to the server that it is mounted on. */
export function createApp(platform: Platform): Express {
  const { world, faults, files } = platform
  const app = express()
  app.disable('x-powered-by')
  app.use(faults.middleware)
  // Mounted before the handlers, so that it is in place when they answer. The change is noted only
  // after the answer is sent, and a GET never counts as one.
  app.use((request, response, next) => {
    if (request.method !== 'GET') response.once('finish', () => platform.noteChange())
    next()
  })
  serveHost(app, platform)
  serveAssets(app, files)
  serveWorkbench(app, platform)
  const api = new Api(request => findSessionUser(world, request.header('cookie')))
  for (const answer of ANSWERS) answer(api, platform)
  app.use(api.createRouter())
  return app
}
