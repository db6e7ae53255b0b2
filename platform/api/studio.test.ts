/*
 * Checks two things on a freshly started platform, through real requests: which picture the
 * background tool puts in front, and that the labels of a scene page divide its apps sensibly.
 */
import { expect, test } from 'vitest'
import type { Label, UserSceneItem } from '#/foundation/api/records/apps'
import type { ListPage, Path } from '#/foundation/api/records/common'
import { TestClient } from '../serving/testClient'
import { startPlatform } from '../startPlatform'

const FOLDER = 'assets/world/photos/'

test('a cut-out comes before the chosen background, whether its folder is named or its whole path', async () => {
  const { url, platform, close } = await startPlatform()
  const client = new TestClient(url)
  await client.signIn('plus@example.com')
  for (const path of [FOLDER, `${FOLDER}mira.jpg`]) {
    // The background is listed first on purpose, so the right order can only come from type. With
    // the whole path given, joining it to imageUrl names no file, and the path alone must be
    // tried.
    const { data } = await client.ask<string>('POST /api/resources/v1/images/atomic-power/generate', {
      typeName: 'CHANGE_BACKGROUND',
      imageParamList: [
        { imageUrl: 'valley.jpg', path: FOLDER, width: '1024', height: '768', type: 2 },
        { imageUrl: 'mira.jpg', path, width: '768', height: '1024', type: 1 },
      ],
    })
    // The size is that of the cut-out picture, not of the 1024 by 768 background.
    expect(platform.world.tasks[data]).toMatchObject({
      creationInfo: 'size:768*1024',
      job: { result: { of: `${FOLDER}mira.jpg` as Path, background: `${FOLDER}valley.jpg` } },
    })
  }
  client.close()
  await close()
})

test.each([
  ['emoji', 10, 10],
  ['ID photos', 11, 12],
  ['clothes', 31, 31],
])('the page of %s has apps of its own under each label', async (_, scene, labelKind) => {
  const { url, close } = await startPlatform()
  const client = new TestClient(url)
  const list = async (labelId = '') => {
    const address = `GET /api/resources/v1/user-scene?scene=${scene}&labelId=${labelId}`
    return (await client.ask<ListPage<UserSceneItem>>(address)).data.list.map(({ id }) => id)
  }
  const labels = await client.ask<{ list: Label[] }>(
    `GET /api/community/v2/publications/labels?type=6&labelRelationType=${labelKind}`,
  )
  // Without a label the page lists everything, which is the measure for the labels taken together.
  const all = await list()
  const found = await Promise.all(labels.data.list.map(({ id }) => list(id)))
  expect(new Set(found.flat())).toEqual(new Set(all))
  // String joins the ids of a list, so two labels with the same apps in the same order would make
  // the set smaller.
  expect(new Set(found.map(String)).size).toBe(found.length)
  await close()
})
