import { useState } from 'react'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { useScreenWidth } from '#/foundation/util/layoutContexts'
import styles from './Backdrop.module.css'

/** Stretched over the screen, few pixels are nearly a blur already. */
const SCENERY_PX = 24

interface BackdropProps {
  character: Pick<ChatbotCharacter, 'image' | 'background'>
  /** A picture of the character that the browser has already. It stands in until the large one is there. */
  preview?: string
}

/** The character looks in from above and melts into the page. How near it stands is said by the page around it. */
export function Backdrop({ character, preview }: BackdropProps) {
  const width = useScreenWidth()
  const [isBroken, setIsBroken] = useState(false)
  const address = joinStaticBase(character.image || character.background)
  const fail = () => setIsBroken(true)

  function renderMedia() {
    if (isBroken || !address) return null
    if (!isVideoFileName(address))
      return <img src={fittingImageUrl(address, width)} alt="" className={styles.media} onError={fail} />
    return (
      <video
        src={address}
        autoPlay
        muted
        playsInline
        className={styles.media}
        onError={fail}
        onEnded={({ currentTarget }) => {
          currentTarget.currentTime = 0
        }}
      />
    )
  }

  return (
    <div aria-hidden className={styles.backdrop}>
      {!isBroken && address && !isVideoFileName(address) && (
        <div
          className={styles.scenery}
          style={{ borderImageSource: `url("${cdnImageUrl(address, { resize: SCENERY_PX })}")` }}
        />
      )}
      {preview && <img src={preview} alt="" className={styles.media} data-ready />}
      {renderMedia()}
    </div>
  )
}
