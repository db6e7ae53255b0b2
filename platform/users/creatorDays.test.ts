/*
 * Follows one creator's daily numbers through a run, a like and a follow, then moves the clock one
 * day on and takes the like back. The steps build on each other, so their order matters.
 */
import { expect, test } from 'vitest'
import type { CreatorDay } from '#/foundation/api/records/posts'
import { TestClient } from '../serving/testClient'
import { listPublicApps } from '../show/showApp'
import { startPlatform } from '../startPlatform'

const STATS = 'GET /api/resources/v1/creator-center/stats'

test('runs, hearts and followers count on the day they come, and hearts that go on the day they go', async () => {
  const { url, platform, close } = await startPlatform()
  const [creator, fan] = [new TestClient(url), new TestClient(url)]
  const creatorId = await creator.signIn('basic@example.com')
  await fan.signIn('plus@example.com')
  // Keeps yesterday and today, the last two entries, each as runs, followers, hearts.
  const lastDays = async () =>
    (await creator.ask<{ stats: CreatorDay[] }>(STATS)).data.stats
      .slice(-2)
      .map(({ newRunCnt, newFansCnt, newLikedCnt }) => [newRunCnt, newFansCnt, newLikedCnt])
  expect(await lastDays()).toEqual([
    [0, 0, 0],
    [0, 0, 0],
  ])

  const [app] = listPublicApps(platform).filter(({ shortId }) => shortId === 'boat7')
  app.userId = creatorId
  // Past totals would be spread over the days as a usual daily gain, so they are set to 0 to leave
  // just what happens here.
  Object.assign(app.publication, { useTotal: 0, favoriteTotal: 0 })
  const like = (addition: boolean) =>
    fan.ask(`POST /api/community/v1/publications/${app.publication.id}/favorite?addition=${addition}`)
  await like(true)
  await fan.ask(`POST /api/interaction/v1/follow/${creatorId}`, { addition: true })
  await fan.ask('POST /api/resources/v1/images/generate', {
    appId: app.id,
    versionId: app.versionId,
    newDag: true,
    cnet: [],
    description: [{ id: 'description_17357292000000001', value: 'a boat' }],
  })
  expect((await lastDays())[1]).toEqual([1, 1, 1])

  await fan.ask('POST /platform/clock', { days: 1 })
  await like(false)
  // The heart given yesterday still counts there; taking it back shows as -1 today.
  expect(await lastDays()).toEqual([
    [1, 1, 1],
    [0, 0, -1],
  ])
  await fan.ask('POST /platform/clock', { to: 'now' })
  await close()
})
