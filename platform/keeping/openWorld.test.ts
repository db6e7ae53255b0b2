/*
 * Opens one world from the real catalogue at a fixed time and checks that its parts fit together:
 * dates, files, answers and forms. The world is built once, when the module loads, and the tests
 * share it, so a test must only read it. Several tests gather what is wrong into a list and
 * compare it with an empty one, so that a failure names the culprits.
 */
import { expect, test } from 'vitest'
import type { GenerateParams, NodeParams } from '#/foundation/api/records/runs'
import { readForm } from '../runs/formAnswers'
import { dateText, timeOf } from '../util/clock'
import { readCatalogue } from './Catalogue'
import { openWorld } from './openWorld'

/**
 * Months count from 0, so 4 is May. The hour 7 is UTC, while dateText writes 15, eight hours
 * ahead.
 */
const OPENED_AT = Date.UTC(2031, 4, 6, 7, 8, 9)
const catalogue = readCatalogue(OPENED_AT)
const world = openWorld(catalogue, OPENED_AT)

test('the world is fresh on the day it opens', () => {
  const dates = Object.values(world.posts).map(({ publishDate }) => publishDate)
  // Sorting as text finds the newest because the dates are written from year down to second.
  const newest = timeOf(dates.sort().at(-1) ?? '')
  expect(newest).toBeLessThan(OPENED_AT)
  expect(newest).toBeGreaterThan(OPENED_AT - 86_400_000)
  expect(dateText(OPENED_AT)).toBe('2031-05-06 15:08:09')
})

test('every picture, film and input that the world names has a file', () => {
  const missing: string[] = []
  const check = (path: string) => {
    if (!world.files[path]) missing.push(path)
  }
  const checkParam = (text: string) => {
    // The text comes from a form or from a workflow, so each list may be absent and then counts as
    // empty.
    const param: Partial<GenerateParams & NodeParams> = JSON.parse(text)
    for (const { imageUrl, path } of param.cnet ?? []) check(`${path}${imageUrl}`)
    for (const { mediaUrl, mediaPath } of param.video ?? []) check(`${mediaPath}${mediaUrl}`)
    if (param.digitalAvatarId) check(`assets/digital_avatar/origin/cover_image/${param.digitalAvatarId}`)
  }
  const works = [...Object.values(world.apps).flatMap(app => app.samples), ...Object.values(world.images)]
  for (const { appId, appVersionId, image, cover, param } of works) {
    for (const name of [image, cover]) if (name) check(`assets/images/app_${appId}/${appVersionId}/${name}`)
    checkParam(param)
  }
  for (const { image } of Object.values(world.users)) check(`assets/user/image/${image}`)
  expect(missing).toEqual([])
})

test('samples answer every open question of their form', () => {
  const unanswered = Object.values(world.apps).flatMap(app =>
    app.samples.flatMap(({ param }) => {
      const { description = [] }: Partial<GenerateParams> = JSON.parse(param)
      return description.filter(({ value }) => value === '').map(({ id }) => `${app.shortId} ${id}`)
    }),
  )
  expect(unanswered).toEqual([])
})

test('apps open with sensible answers, and a damaged form stays damaged', () => {
  const boat = Object.values(world.apps).find(({ shortId }) => shortId === 'boat7')
  const damaged = Object.values(world.apps).find(({ shortId }) => shortId === 'nood1')
  const [item] = readForm(boat?.form)
  // The check of the type also narrows the union: an item of another type yields false and fails
  // the test.
  expect(item.type === 'description' && item.inputs[0].userValue).toBe('a red boat')
  expect(() => JSON.parse(damaged?.form ?? '')).toThrow()
})
