import { randomUUID } from 'node:crypto'
import express, { type Express } from 'express'
import type { Platform } from '../Platform'
import { currentTime, MINUTE_MS } from '../util/clock'

// Below a folder whose name starts with a dot, express sends files by their place in a root only.
const FOLDER = { root: import.meta.dirname }

/** The outside sign-in services: a library with its window, and credentials that are good once. */
export function serveSignIn(app: Express, { world }: Platform) {
  app.get('/platform/google.js', (_request, response) => response.sendFile('library.js', FOLDER))
  app.get('/platform/google/choose', (_request, response) => response.sendFile('choose.html', FOLDER))
  app.post('/platform/sign-in', express.json(), (request, response) => {
    const way = request.body?.way === 'facebook' ? 'facebook' : 'google'
    const email = String(request.body?.email ?? '').toLowerCase()
    const credential = randomUUID()
    if (email.includes('@')) {
      world.codes[`${way} ${credential}`] = {
        code: email,
        usage: way,
        until: currentTime() + MINUTE_MS,
        attempts: 0,
      }
    }
    response.json({ credential })
  })
}
