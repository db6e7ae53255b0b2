/*
 * Shows the media components at work: inline players, gesture guides in boxes of their own, and
 * viewers that buttons open. One state, `opened`, says which viewer is mounted, so two can't be
 * open together. Each button goes through `open`, which measures the thumbnail first, so that the
 * viewers that take a box start from where the picture is now. ImagePreview and FlyingImage clear
 * `opened` through their own callbacks; ImageViewer and VideoViewer get none here, and
 * `popupStackRef.close` clears it instead.
 */
import { useEffect, useState } from 'react'
import { brandResources } from '#/foundation/config/brandResources'
import { popupStackRef } from '#/foundation/popupStackRef'
import { Button } from '#/ui-kit/controls/Button'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { FlyingImage, type ScreenBox } from '#/ui-kit/media/FlyingImage'
import { GestureGuidancePopup, type GestureGuideType } from '#/ui-kit/media/GestureGuidancePopup'
import { ImagePreview } from '#/ui-kit/media/ImagePreview'
import { ImageViewer } from '#/ui-kit/media/ImageViewer'
import { MediaView } from '#/ui-kit/media/MediaView'
import { TouchVideoPlayer } from '#/ui-kit/media/TouchVideoPlayer'
import { VideoPlayer } from '#/ui-kit/media/VideoPlayer'
import { VideoViewer } from '#/ui-kit/media/VideoViewer'
import styles from './KitPage.module.css'
import { Sample } from './Sample'

/**
 * Resolved against this module's own address, not the page's, so the relative path must change if
 * the file moves.
 */
const CLIP = new URL('../../../platform/clips/harbour.mp4', import.meta.url).href
/**
 * `inherit` takes the rounding from the element around it, so the corners are set in one place
 * only.
 */
const FILL = { width: '100%', borderRadius: 'inherit' }
const PLAYER = {
  src: CLIP,
  controls: true,
  style: FILL,
  wrapperStyle: { borderRadius: 'var(--radius-12)' },
}
const PICTURE = brandResources.image.Pemby_Search_Empty
const GUIDES: GestureGuideType[] = ['task', 'faceswap', 'appDetailFeeds']

/**
 * Px from the window's upper left corner, not from the page's, so a box is out of date as soon as
 * the page scrolls. Without an element there is no box.
 */
const boxOf = (element: Element | null): ScreenBox | undefined => {
  if (!element) return undefined
  const { x, y, width, height } = element.getBoundingClientRect()
  return { x, y, width, height, radius: 12 }
}

export function VideosSection() {
  // State instead of a ref: the element is handed to the viewers while drawing, and the setter
  // serves as the `ref` callback of the image.
  const [thumb, setThumb] = useState<HTMLImageElement | null>(null)
  const [opened, setOpened] = useState<'preview' | 'viewer' | 'video' | 'flight'>()
  const [box, setBox] = useState<ScreenBox>()

  // What the popup stack does for viewers in the app.
  useEffect(() => {
    // The viewer stays mounted for 300 ms after it asks to be closed, and only then is `opened`
    // cleared. `void` drops the timer's id, so that `close` returns nothing.
    popupStackRef.close = () => void setTimeout(() => setOpened(undefined), 300)
  }, [])

  // Measures anew at each opening. React applies both updates in one pass, so a viewer has its box
  // from its first drawing on.
  function open(what: typeof opened) {
    setBox(boxOf(thumb))
    setOpened(what)
  }

  return (
    <>
      <Sample name="TouchVideoPlayer" layout="frame">
        <TouchVideoPlayer src={CLIP} loop />
      </Sample>
      <Sample name="VideoPlayer: usual, large, of forms" layout="stack">
        <VideoPlayer {...PLAYER} controllerProps={{ alwaysShowBottom: true, globalToggle: true }} />
        <VideoPlayer {...PLAYER} controllerProps={{ alwaysShowBottom: true, preset: 'large' }} />
        <VideoPlayer {...PLAYER} controllerProps={{ alwaysShowBottom: true }} isBuildBottom />
      </Sample>
      <Sample name="MediaView: plays in the middle of the screen" layout="frame">
        <MediaView src={CLIP} playOnCenter videoProps={{ loop: true, style: FILL }} />
      </Sample>
      <Sample name="AutoplayMedia: muted, plays while it can be seen" layout="frame">
        <AutoplayMedia src={CLIP} videoParam={{ loop: true }} style={FILL} />
      </Sample>
      <Sample name="Viewers">
        <img ref={setThumb} src={PICTURE} alt="" width={96} style={{ borderRadius: 'var(--radius-12)' }} />
        <Button onClick={() => open('viewer')}>ImageViewer</Button>
        <Button onClick={() => open('video')}>VideoViewer</Button>
        <Button onClick={() => open('preview')}>ImagePreview</Button>
        <Button onClick={() => open('flight')}>FlyingImage</Button>
      </Sample>
      {GUIDES.map(type => (
        <Sample key={type} name={`GestureGuidancePopup: ${type}`} isNight>
          {/* The transform keeps what is fixed inside of this box. */}
          <div style={{ width: '100%', height: 360, transform: 'translateZ(0)' }}>
            <GestureGuidancePopup type={type} />
          </div>
        </Sample>
      ))}
      {opened === 'preview' && (
        <ImagePreview
          src={PICTURE}
          onClose={() => setOpened(undefined)}
          overlay={<Button type="shadow" icon="base-arrowLeft" aria-label="Back" className={styles.back} />}
        />
      )}
      {opened === 'flight' && (
        <FlyingImage
          src={PICTURE}
          start={box}
          end={{ x: 40, y: 80, width: 300, height: 300 }}
          onSettle={() => setOpened(undefined)}
        />
      )}
      {opened === 'video' && (
        <div style={{ position: 'fixed', inset: 0, zIndex: 2000 }}>
          <VideoViewer src={CLIP} coverSrc={PICTURE} pos={box} hiddenControl={thumb} />
        </div>
      )}
      {opened === 'viewer' && (
        <div style={{ position: 'fixed', inset: 0, zIndex: 2000 }}>
          <ImageViewer src={PICTURE} pos={box} hiddenControl={thumb} />
        </div>
      )}
    </>
  )
}
