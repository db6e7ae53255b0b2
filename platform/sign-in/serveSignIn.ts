import { randomUUID } from 'node:crypto'
import { join } from 'node:path'
import express, { type Express } from 'express'
import { currentTime, MINUTE_MS } from '../clock'
import type { Platform } from '../Platform'

const fileOf = (name: string) => join(import.meta.dirname, name)

/** The outside sign-in services: a library with its window, and credentials that are good once. */
export function serveSignIn(app: Express, { world }: Platform) {
  app.get('/platform/google.js', (_request, response) => response.sendFile(fileOf('library.js')))
  app.get('/platform/google/choose', (_request, response) => response.sendFile(fileOf('choose.html')))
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
