/*
 * Shows a picture message in whichever stage it is: an offer to tap, a wait, a running percentage,
 * a failure with a retry, or the finished photo or video. Accepting an offer only remembers where
 * it was asked for; an effect sends the request once the wish is known as well. A retry sends its
 * request directly. Both keep the place in askedAt until the request has settled, which holds the
 * waiting card in the meantime.
 */
import { type MouseEvent, useEffect, useRef, useState } from 'react'
import { FunctionType } from '#/analytics/purchases/commercialTracking'
import { tracker } from '#/analytics/tracker'
import { downloadChatbotResult } from '#/domain/share/downloadMedia'
import { VideoDownloadPlugin } from '#/domain/share/downloadPlugins'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import { settings } from '#/foundation/config/settings'
import { i18n } from '#/foundation/i18n/i18n'
import { joinStaticBase } from '#/foundation/media/assetUrls'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { isVideoFileName } from '#/foundation/media/mediaInfo'
import { PopupId } from '#/foundation/popupIds'
import { parseJson } from '#/foundation/util/parseJson'
import { openStack } from '#/navigation/popupStack'
import { Button } from '#/ui-kit/controls/Button'
import { Spinner } from '#/ui-kit/feedback/Spinner'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import type { ChatMessage } from '../model/ChatMessage'
import { chatVisits } from '../store/chatVisits'
import { useChatStore } from '../store/useChatStore'
import styles from './PhotoMessage.module.css'
import {
  enterPhotoPlace,
  type PhotoPlace,
  photographAgain,
  photographCharacter,
  photoPlace,
} from './photographCharacter'

const SHOWN_WIDTH = 360
const SENT_BY_WISH = 21
const RADIUS_PX = 20

/** A picture of the character: offered, being made, there, or not this time. */
export function PhotoMessage({ message }: { message: ChatMessage }) {
  const { conversationId, contentType, state, content } = message
  const avatar = useChatStore(({ chats }) => chats[conversationId]?.avatar ?? '')
  /** Where it was asked for, until the answer comes. */
  const [askedAt, setAskedAt] = useState<PhotoPlace>()
  const isOffer = contentType === 'thumbnail'

  // The offer may come before the words that say what is to be seen.
  const prompt = isOffer ? content : ''
  // Needs both the tap and the words, in either order: a tap on an offer with empty content waits
  // here until the content arrives. Messages that are no offers have an empty prompt, so a retry
  // on them doesn't send a second request from here. The message and the avatar are left out of
  // the dependencies, because a change to them during the request would start another picture.
  useEffect(() => {
    if (!askedAt || !prompt) return
    const { id } = message
    const wish = { appId: settings.chatPictureApp, avatar, prompt, target: { id, conversationId } }
    // Cleared whether or not the picture could be started, so that a refusal, such as missing
    // credits, leaves the card usable again.
    void photographCharacter(wish, askedAt).finally(() => setAskedAt(undefined))
  }, [askedAt, prompt])

  function accept() {
    const place = enterPhotoPlace(conversationId, 'chatbot_view_image', FunctionType.ChatbotViewImg)
    const { chatbot_id, persona_id, persona_type } = chatVisits.get(conversationId)
    tracker.action.chatbot_view_photo_click({ chatbot_id, persona_id, persona_type })
    setAskedAt(place)
  }

  // Uses photoPlace and not enterPhotoPlace, so a retry sends no generate_intention event. No
  // prompt is needed, as the message itself is sent again.
  function tryAgain() {
    const place = photoPlace(conversationId, 'chatbot_view_image', FunctionType.ChatbotViewImg)
    setAskedAt(place)
    void photographAgain(message, place).finally(() => setAskedAt(undefined))
  }

  // An offer in state SUCCESS has only arrived and isn't a picture yet; it falls through to the
  // button at the end.
  if (state === 'SUCCESS' && !isOffer) return <Photo message={message} />

  const backdrop = <img src={cdnImageUrl(joinStaticBase(avatar), { resize: 200 })} alt="" />
  // askedAt bridges the time between the tap and the moment when the state of the message itself
  // changes.
  if (askedAt || state === 'WAITING' || state === 'SENDING') {
    return (
      <div role="status" className={styles.card}>
        <Spinner size={28} color="currentColor" />
        {i18n.get('Chatbot_Image_Message_Waiting')}
      </div>
    )
  }
  // In this state the content is no address but JSON with the times that Progress reads.
  if (state === 'DRAFT') {
    return (
      <div className={styles.card}>
        {backdrop}
        <Spinner size={28} color="currentColor" />
        <span>{i18n.get('Chatbot_Image_Message_Waiting')}</span>
        <Progress content={content} />
      </div>
    )
  }
  if (state === 'FAILURE') {
    return (
      <div className={`${styles.card} ${styles.failed}`}>
        <SvgIcon icon="base-imageFailed" size={24} />
        <span>{i18n.get('Chatbot_Image_Message_Field')}</span>
        <Button type="secondary" size="mini" onClick={tryAgain}>
          {i18n.get('Chatbot_Image_Message_ReGenerate')}
        </Button>
      </div>
    )
  }
  return (
    <button type="button" className={styles.card} onClick={accept}>
      {backdrop}
      <SvgIcon icon="base-eye" size={24} />
      <span>{i18n.get('Chatbot_Image_Message_View')}</span>
      <span className={styles.price}>
        <SvgIcon icon="base-coin" size={14} />1
      </span>
    </button>
  )
}

/** The number runs by itself and never goes back. */
function Progress({ content }: { content: string }) {
  const ref = useRef<HTMLElement>(null)
  // Unreadable content or missing times give zeros, with which the display stays at 0%.
  const { startTime = 0, processTime = 0 } =
    parseJson<{ startTime?: number; processTime?: number }>(content) || {}

  // Writes the text straight into the element, so that the number can follow every frame without
  // rendering the component again.
  useEffect(() => {
    let shown = 0
    let frame = 0
    const draw = () => {
      // startTime is in milliseconds and processTime in seconds. Begun 15 s ago with 60 s to go in
      // all, that is 15000 / 60000 = 0.25, shown as 25%.
      const share = startTime && processTime ? (Date.now() - startTime) / (processTime * 1000) : 0
      // A start that lies ahead of the device's clock gives a negative share, and a clock set back
      // gives a smaller one; the maximum holds the number in both cases. At 100 no further frame
      // is requested.
      shown = Math.max(shown, Math.min(100, Math.floor(share * 100)))
      if (ref.current) ref.current.textContent = `${shown}%`
      if (shown < 100) frame = requestAnimationFrame(draw)
    }
    draw()
    return () => cancelAnimationFrame(frame)
  }, [startTime, processTime])

  return <b ref={ref} className={styles.percent} />
}

/**
 * The finished picture or video, which opens in a viewer when tapped.
 */
function Photo({ message }: { message: ChatMessage }) {
  const { content, extra, conversationId } = message
  const watermarkProps = useWatermarkParams({ dy: '30', scene: 'google_play' })
  const address = joinStaticBase(content)
  const isVideo = isVideoFileName(address)
  // A video can't be scaled like an image, so its separate cover stands in as the still. For a
  // picture it is the picture itself, scaled down.
  const shown = cdnImageUrl(isVideo ? joinStaticBase(extra?.cover ?? '') : address, { resize: SHOWN_WIDTH })

  function open({ currentTarget }: MouseEvent<HTMLElement>) {
    // Events count every tap on a picture's card, whatever its state.
    enterPhotoPlace(conversationId, 'chatbot_view_image', FunctionType.ChatbotViewImg)
    const { chatbot_id } = chatVisits.get(conversationId)
    // Decides under which location a download is counted. With any other task type, or without
    // extra data, it counts as a picture that was offered in the chat.
    const location = extra?.taskType === SENT_BY_WISH ? 'chatbot_send_photo' : 'chatbot_view_image'
    // Measured at the moment of the tap, because scrolling moves the card.
    const { x, y, width, height } = currentTarget.getBoundingClientRect()
    const viewer = {
      pos: { x, y, width, height, radius: RADIUS_PX },
      hiddenControl: currentTarget,
      plugin: (
        <VideoDownloadPlugin
          id={chatbot_id}
          onDownload={() =>
            void downloadChatbotResult({ url: address, trackParam: { chatbot_id, location } })
          }
        />
      ),
    }
    if (isVideo) {
      openStack(PopupId.VideoViewer, {
        ...viewer,
        src: address,
        coverSrc: shown,
        objectFit: 'contain',
        videoParam: { autoPlay: true, loop: true },
      })
      return
    }
    // The viewer gets the small image that the chat already shows and, beside it, the address in
    // full size with the watermark settings.
    const hiResSrc = cdnImageUrl(address, { watermarkProps })
    openStack(PopupId.ImageViewer, {
      ...viewer,
      src: shown,
      hiResSrc,
      objectFit: 'cover',
      objectPosition: 'top',
    })
  }

  return (
    <button
      type="button"
      className={styles.photo}
      aria-label={i18n.get('Chatbot_Image_Message_Desc')}
      onClick={open}
    >
      {isVideo ? (
        <video src={address} poster={shown} autoPlay loop muted playsInline aria-hidden />
      ) : (
        <img src={shown} alt="" />
      )}
    </button>
  )
}
