// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { EventLogger } from '#/analytics/queue/EventLogger'
import { reportSharePress } from './reportSharePress'

/**
 * The two ids differ so that a mix-up of short and long id would show; the `videoGen` form is what
 * yields `is_ai_video: 1`.
 */
const APP = { id: '19', shortId: 'boat7', name: 'Boats', form: '[{"type":"videoGen"}]' }

test.each([
  ['an app', undefined, { type: 'app', appid: 'boat7', app_id: '19', app_long_id: '19', is_ai_video: 1 }],
  ['a result', '187', { type: 'image', picid: '187', image_id: '187', app_id: '19', object_name: 'Boats' }],
])('a press that shares %s is told with its place', async (_, pictureId, told) => {
  const send = vi.spyOn(EventLogger, 'eventTracking').mockReturnValue(true)
  reportSharePress('history', APP, pictureId)
  // `reportSharePress` returns nothing to await, as it drops the promise of `loggingEvent`, so the
  // test polls until the event arrives.
  await vi.waitFor(() => expect(send).toHaveBeenCalled())
  expect(send.mock.lastCall?.[0]).toMatchObject({
    action: 'share_button_click',
    properties: { object: 'history', ...told },
  })
})
