import { useState } from 'react'
import type { ChatbotCharacter } from '#/foundation/api/records/chats'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { useScreenWidth } from '#/foundation/util/layoutContexts'
import { classNames } from '#/ui-kit/classNames'
import styles from './Backdrop.module.css'

interface BackdropProps {
  character: Pick<ChatbotCharacter, 'image' | 'background'>
  /** Shows more of the character, as long as little was said. */
  isTall?: boolean
}

/** The character looks in from above and melts into the page. */
export function Backdrop({ character, isTall = false }: BackdropProps) {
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
    <div aria-hidden className={classNames(styles.backdrop, isTall && styles.tall)}>
      {renderMedia()}
    </div>
  )
}
