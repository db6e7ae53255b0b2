import { expect, test } from 'vitest'
import type { Path } from '#/foundation/api/records/common'
import { startPlatform } from '../startPlatform'
import { TestClient } from '../testClient'

const FOLDER = 'assets/world/photos/'

test('a cut-out comes before the chosen background, whether its folder is named or its whole path', async () => {
  const { url, platform, close } = await startPlatform()
  const client = new TestClient(url)
  await client.signIn('plus@example.com')
  for (const path of [FOLDER, `${FOLDER}mira.jpg`]) {
    const { data } = await client.ask<string>('POST /api/resources/v1/images/atomic-power/generate', {
      typeName: 'CHANGE_BACKGROUND',
      imageParamList: [
        { imageUrl: 'valley.jpg', path: FOLDER, width: '1024', height: '768', type: 2 },
        { imageUrl: 'mira.jpg', path, width: '768', height: '1024', type: 1 },
      ],
    })
    expect(platform.world.tasks[data]).toMatchObject({
      creationInfo: 'size:768*1024',
      job: { result: { of: `${FOLDER}mira.jpg` as Path, background: `${FOLDER}valley.jpg` } },
    })
  }
  client.close()
  await close()
})
