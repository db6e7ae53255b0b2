// @vitest-environment happy-dom
import { expect, test, vi } from 'vitest'
import { composePublicationCover } from '#/domain/apps/cover/composePublicationCover'
import type { AppSampleView } from '#/domain/apps/model/appCards'
import type { PublicationId } from '#/foundation/api/records/common'
import { uploadLinkPicture } from './uploadLinkPicture'

// Handing back the address itself lets the expected arguments be plain file names, with no real
// loading.
vi.mock('#/foundation/media/drawImage', () => ({ loadImage: async (address: string) => address }))
// Each call rejects, so a case that reaches the composing passes only if `uploadLinkPicture`
// catches the error. `mockClear` forgets the calls and keeps this rejection.
vi.mock('#/domain/apps/cover/composePublicationCover', () => ({
  composePublicationCover: vi.fn().mockRejectedValue(new Error('This browser draws no pictures')),
}))

/**
 * One text over the limit of five. With the avatar in front, the four pictures below make five
 * inputs, so `d.jpg` drops out.
 */
const description = ['1', '2', '3', '4', '5', '6']
const cNetImg = ['a.jpg', 'b.jpg', 'c.jpg', 'd.jpg']

test.each([
  [
    'four inputs and five texts',
    { cNetImg, digitalAvatar: 'me.jpg', description },
    ['me.jpg', 'a.jpg', 'b.jpg', 'c.jpg'],
  ],
  ['word art alone', { artisticWordImg: 'hi.png' }, ['hi.png']],
  ['no picture of words alone', { description }, undefined],
  ['no picture of a film', { sampleImg: 'cover.mp4', cNetImg }, undefined],
])('a link shows %s, and nobody hears of a failure', async (_, sample: Partial<AppSampleView>, inputs) => {
  const compose = vi.mocked(composePublicationCover).mockClear()
  // `sample` is spread last, so the film case can replace `cover.jpg`.
  await uploadLinkPicture('1' as PublicationId, { sampleImg: 'cover.jpg', ...sample } as AppSampleView)
  const texts = (sample.description ?? []).slice(0, 5)
  expect(compose.mock.calls).toEqual(inputs ? [[inputs, 'cover.jpg', texts]] : [])
})
