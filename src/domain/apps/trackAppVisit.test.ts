// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { EventLogger } from '#/analytics/queue/EventLogger'
import { openingApp } from '#/domain/apps/model/openingApps.fixture'
import { popupStackRef } from '#/foundation/popupStackRef'
import { encryptedLocalStorage } from '#/foundation/storage/EncryptedStorage'
import { STORAGE_KEYS } from '#/foundation/storage/storageKeys'
import { trackAppVisit } from './trackAppVisit'

test('a visit names its scene and the picture that led to it; the next visit does not name that picture', async () => {
  // With nothing on the stack, the visit has no gallery to name.
  popupStackRef.getStack = () => []
  // The mock keeps each record for the checks below in place of the real call.
  const send = vi.spyOn(EventLogger, 'eventTracking').mockReturnValue(true)
  // `takeStored` removes the id as it reads it, so only the first of the two visits can carry 187.
  encryptedLocalStorage.setItem(STORAGE_KEYS.MAIN_IMAGE_ID, '187')
  const app = { ...openingApp('wink3'), userScene: 31 as const }
  trackAppVisit(app)
  trackAppVisit(app)
  // `trackAppVisit` doesn't wait for `loggingEvent`, so both records must have arrived before they
  // are read.
  await vi.waitFor(() => expect(send).toHaveBeenCalledTimes(2))
  const visits = send.mock.calls.map(([record]) => JSON.stringify(record))
  expect(visits[0]).toContain('"image_id":"187"')
  expect(visits[1]).toContain('"image_id":""')
  expect(visits[0]).toContain('"object_type":"video"')
  expect(visits[0]).toContain('"user_scene":"dress_up"')
})
