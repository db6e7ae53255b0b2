// @vitest-environment happy-dom
import { act } from 'react'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import { useSoundStore } from '#/foundation/pageServices/installMediaControlChannel'
import { renderView } from '#/foundation/renderView.fixture'
import { startNotices, useToastStore } from '#/foundation/util/Toast'
import english from '../../../translations/en-US.json'
import { AutoplayMedia } from './AutoplayMedia'
import { attachPinchZoom } from './attachPinchZoom'
import { formatMediaTime } from './mediaTime'
import { singleUnmuteCollector } from './singleUnmuteCollector'
import { TouchVideoPlayer } from './TouchVideoPlayer'
import { useLowSpecModeStore } from './useLowSpecModeStore'
import { VideoViewer } from './VideoViewer'

// The player compares `readyState` with this constant, and a comparison with undefined would be
// false for each video.
Object.assign(HTMLMediaElement, { HAVE_CURRENT_DATA: 2 })
i18n.init('en-US', english)

beforeEach(() => {
  vi.useFakeTimers()
  // Forgets that the silence was explained, so each test starts as on a new device.
  localStorage.clear()
  useToastStore.setState({ notices: [] })
  startNotices()
})

test('a page that may not sound plays muted and says so once', async () => {
  // Makes the first try one with sound, which the mock below refuses.
  useSoundStore.setState({ isAllowed: true })
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async function (
    this: HTMLMediaElement,
  ) {
    if (!this.muted) throw new DOMException('Touch the page first', 'NotAllowedError')
    // The mock plays nothing, so it must say itself that the video runs: the notice is given only
    // if `paused` is false.
    Object.defineProperty(this, 'paused', { value: false, configurable: true })
  })
  // The second round finds the mark that the first left in `localStorage`, hence no notice
  // although it plays muted again.
  for (const notices of [1, 0]) {
    const { host, leave } = await renderView(<TouchVideoPlayer src="a.mp4" isAutoPlay />)
    expect(play).not.toHaveBeenCalled()
    // Exactly the delay before autoplay, so the check above proves that nothing starts sooner.
    await act(async () => void (await vi.advanceTimersByTimeAsync(450)))
    expect(host.querySelector('video')?.muted).toBe(true)
    // Once with sound, which is refused, and once muted.
    expect(play).toHaveBeenCalledTimes(2)
    expect(useToastStore.getState().notices).toHaveLength(notices)
    // Gives the first notice time to go, so that the second round counts from none.
    await vi.advanceTimersByTimeAsync(5000)
    leave()
    // Clears the calls but keeps the refusing implementation for the next round.
    play.mockClear()
  }
})

test('a video that was there before its player can be played and sought', async () => {
  // No media event is sent in this test, so the length below can come only from what is read at
  // mount.
  vi.spyOn(HTMLMediaElement.prototype, 'readyState', 'get').mockReturnValue(4)
  vi.spyOn(HTMLMediaElement.prototype, 'duration', 'get').mockReturnValue(5)
  const { host, leave } = await renderView(<TouchVideoPlayer src="a.mp4" showOnlyProgressBar />)
  expect(host.querySelector('button')?.getAttribute('aria-label')).toBe(english.Common_Play_Action)
  expect(host.querySelector('input')?.max).toBe('5')
  leave()
})

test('a video whose still is missing shows all the same', async () => {
  // Stands for a still that cannot be loaded. The video must not stay hidden waiting for it.
  HTMLImageElement.prototype.decode = () => Promise.reject(new Error('Not found'))
  const { host, leave } = await renderView(<VideoViewer src="a.mp4" coverSrc="a.jpg" />)
  expect(host.querySelector('video')?.parentElement?.className).not.toContain('isAway')
  leave()
})

test('a wheel zooms a picture up to four times, and back to its own size', () => {
  const picture = document.createElement('div')
  const leave = attachPinchZoom(picture)
  const turn = (deltaY: number) => picture.dispatchEvent(new WheelEvent('wheel', { deltaY }))
  // One turn far beyond the limit, to show that the scale stops at 4.
  turn(-3000)
  expect(picture.style.transform).toContain('scale(4)')
  turn(3000)
  // Back at its own size the style is empty, not a scale of 1.
  expect(picture.style.transform).toBe('')
  leave()
})

// The ending decides the element, and capitals in it make no difference.
test.each([
  ['clip.MOV', 'VIDEO'],
  ['clip.mp4', 'VIDEO'],
  ['picture.png', 'IMG'],
])('%s is shown in a %s', async (src, tagName) => {
  const { host, leave } = await renderView(<AutoplayMedia src={src} />)
  expect(host.firstElementChild?.tagName).toBe(tagName)
  leave()
})

// Either reason alone must be enough. The second video has no poster, so it keeps its own source.
test.each([
  ['a weak phone', () => useLowSpecModeStore.setState({ isHideVideoPosterAndSwitchAnimation: true })],
  [
    'whoever wants less motion',
    () => vi.spyOn(window, 'matchMedia').mockReturnValue({ matches: true } as MediaQueryList),
  ],
])('%s gets the still of a video, if there is one', async (_, prepare) => {
  // The store outlives the test, and this runs even when the test fails; otherwise later tests
  // would get stills too.
  onTestFinished(() => void useLowSpecModeStore.setState({ isHideVideoPosterAndSwitchAnimation: false }))
  prepare()
  const { host } = await renderView(
    <>
      <AutoplayMedia src="a.mp4" videoParam={{ poster: 'a.webp' }} />
      <AutoplayMedia src="b.mp4" />
    </>,
  )
  expect([...host.children].map(each => each.getAttribute('src'))).toEqual(['a.webp', 'b.mp4'])
})

test('a card that begins to sound silences the one before', () => {
  const video = document.createElement('video')
  const muteCard = vi.fn()
  singleUnmuteCollector.collect(video)
  singleUnmuteCollector.collectCallBack(muteCard)
  // Remembering the second card muted the first.
  expect(video.muted).toBe(true)
  singleUnmuteCollector.clearCollect()
  // Nothing is remembered after `clearCollect`, so the second card's callback is not run.
  singleUnmuteCollector.emitCollect()
  expect(muteCard).not.toHaveBeenCalled()
})

// Fractions are cut, not rounded: 65.9 becomes 65, one minute and five seconds. There are no
// hours, so 4500 seconds read as 75 minutes.
test.each([
  [undefined, '0:00'],
  [-3, '0:00'],
  [65.9, '1:05'],
  [4500, '75:00'],
])('%s seconds read %s', (seconds, text) => {
  expect(formatMediaTime(seconds)).toBe(text)
})

test("a video's picture that is missing leaves no broken sign, and comes with the connection", async () => {
  const { host, leave } = await renderView(
    <AutoplayMedia lazy src="a.mp4" videoParam={{ poster: '/a.webp' }} />,
  )
  const picture = host.querySelector('img') as HTMLImageElement
  // Waits inside `act`, so React has applied its changes before the style is checked.
  const tell = (type: string) => act(async () => void picture.dispatchEvent(new Event(type)))
  await tell('error')
  expect(picture.style.visibility).toBe('hidden')
  // Stands for the picture arriving after a new request; a `load` makes it visible again.
  await tell('load')
  expect(picture.style.visibility).toBe('')
  leave()
})
