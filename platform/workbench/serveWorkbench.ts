/*
 * Adds the addresses below /platform to the app: pages to look at, and requests that change how
 * the platform behaves. All handlers share the one platform they are given, so what a request
 * changes shows in the next. Lists go through `show`, which answers as a page or as JSON; changes
 * answer with code 0 once they are done.
 */
import { join } from 'node:path'
import express, { type Express, type Response } from 'express'
import type { Platform } from '../Platform'
import { addCrowd } from '../users/addCrowd'
import { createAccount } from '../users/createAccount'
import { findSessionUser } from '../users/sessions'
import { escapeText } from '../util/escapeText'
import { moveClock } from '../util/moveClock'
import { drawFrontPage } from './drawFrontPage'
import { drawPage, readStyles } from './drawPage'

/**
 * The lists may be longer; this many of the newest are shown.
 */
const SHOWN_ROWS = 200
/** Stands for a service with which sections of pages are designed. */
const FRAMES = join(import.meta.dirname, '../frames')

/**
 * The front page of this machine, and ways behind the client: what was mailed and counted, faults on
 * order, the clock, accounts and crowds.
 */
export function serveWorkbench(app: Express, platform: Platform) {
  // Taken once, while the routes are set up: the handlers keep to these objects, and wouldn't
  // notice if the platform got others in their place.
  const { world, faults, realtime } = platform
  app.get('/platform', (_request, response) => void response.send(drawFrontPage()))
  app.get('/platform/workbench.css', (_request, response) => {
    response.type('css').send(readStyles('workbench'))
  })
  app.use('/platform/frames', express.static(FRAMES))
  app.get('/platform/mail', (request, response) => {
    // JSON comes first in the list, so a plain `fetch`, which accepts anything, gets JSON. The
    // front page's script relies on that. A browser opening the address prefers HTML.
    show(response, request.accepts(['json', 'html']) === 'html', 'Mail', world.mail)
  })
  app.get('/platform/events', (request, response) => {
    show(response, request.accepts(['json', 'html']) === 'html', 'Events', world.events)
  })
  app.get('/platform/reports', (request, response) => {
    show(response, request.accepts(['json', 'html']) === 'html', 'Reports', world.reports)
  })
  // Stands for the web payment provider.
  app.post('/platform/orders/:id/pay', (request, response) => {
    platform.onPayment(request.params.id)
    response.json({ code: 0 })
  })
  app.post('/platform/faults', express.json(), (request, response) => {
    // Ordered for whoever the cookie belongs to; without a session there is no user id.
    faults.order(request.body ?? {}, findSessionUser(world, request.header('cookie'))?.id)
    response.json({ code: 0 })
  })
  app.delete('/platform/faults', (_request, response) => {
    faults.clear()
    response.json({ code: 0 })
  })
  app.post('/platform/clock', express.json(), async (request, response) => {
    // Awaited, so that the time in the answer is the one after the move, with plans settled.
    response.json({ code: 0, data: { time: await moveClock(platform, request.body ?? {}) } })
  })
  app.post('/platform/crowd', express.json(), (request, response) => {
    response.json({ code: 0, data: addCrowd(platform, request.body ?? {}) })
  })
  app.post('/platform/accounts', express.json(), (request, response) => {
    response.json({ code: 0, data: createAccount(platform, request.body ?? {}) })
  })
  app.post('/platform/sockets/cut', (_request, response) => {
    realtime.cut()
    response.json({ code: 0 })
  })
}

function show(response: Response, isPage: boolean, title: string, rows: object[]) {
  // Rows are added at the end. Of 250, `slice` takes rows 51 to 250, and `reverse` then turns that
  // copy, not the platform's own list.
  const newestFirst = rows.slice(-SHOWN_ROWS).reverse()
  if (!isPage) return void response.json(newestFirst)
  const entries = newestFirst.map(row => {
    const fields = Object.entries(row).map(([name, value]) => {
      // For `undefined`, `JSON.stringify` gives no text at all, so the field is left empty below.
      const text = typeof value === 'string' ? value : JSON.stringify(value)
      return `<dt>${escapeText(name)}</dt><dd>${escapeText(text ?? '')}</dd>`
    })
    return `<li><dl>${fields.join('')}</dl></li>`
  })
  const list = entries.length ? `<ul>${entries.join('')}</ul>` : '<p>Nothing yet.</p>'
  response.send(
    drawPage(
      title,
      `<main class="records"><a href="/platform">Back to the phone</a><h1>${title}</h1>${list}</main>`,
    ),
  )
}
