/*
 * Lays out a post's result next to a column with its words and inputs. PostStage filters the
 * inputs and keeps the column's open state; Picture renders the result as a video or an image, and
 * Input renders each thing that went in. A click on an input hands its param to onFill, which
 * comes from the parent.
 */
import { type CSSProperties, useState } from 'react'
import { ColorBackdrop } from '#/domain/apps/cover/ColorBackdrop'
import type { PostImage, PostView } from '#/domain/posts/model/postResources'
import { isEmojiComposite } from '#/domain/runs/model/emojiComposite'
import { listResultInputs } from '#/domain/runs/model/readResult'
import type { RunInput } from '#/domain/runs/model/runInputs'
import { useWatermarkParams } from '#/domain/share/watermarkParams'
import { i18n } from '#/foundation/i18n/i18n'
import { cdnImageUrl } from '#/foundation/media/cdnImageUrl'
import { fittingImageUrl } from '#/foundation/media/fittingImageUrl'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import { AutoplayMedia } from '#/ui-kit/media/AutoplayMedia'
import { VideoPlayer } from '#/ui-kit/media/VideoPlayer'
import { PostInfo } from '../posts/PostInfo'
import styles from './PostPage.module.css'

/**
 * Asked of fittingImageUrl for input photos; videos are used as they are.
 */
const INPUT_PX = 232
/** The wall's picture, which is there already, stands in until the large one has come. */
const WALL_PX = 250

interface PostStageProps {
  post: PostView
  picture: PostImage
  /** Opens the app with one input of the post. */
  onFill?: (param?: string) => void
}

/** The result, as large as the window allows, and beside it the post's words and what went in. */
export function PostStage({ post, picture, onFill }: PostStageProps) {
  // Folding removes the column from the tree, so state inside PostInfo is lost and starts anew on
  // unfolding.
  const [isOpen, setIsOpen] = useState(true)
  // Drops inputs with no image, text or video, which would leave empty boxes. If none remain, the
  // heading goes as well.
  const inputs = listResultInputs(picture).filter(({ image, text, videoSrc }) => image || text || videoSrc)
  const label = i18n.get('Business_Input_Label')
  // The key on Picture makes React build new elements for another picture, so the old image
  // doesn't linger while the new one loads. The fold button shows its label as text only while the
  // column is closed, but aria-label names it in both states.
  return (
    <div className={styles.stage}>
      {isOpen && (
        <aside className={styles.inputs}>
          <PostInfo post={post} hasDate={false} />
          {inputs.length > 0 && <h2 className={styles.subject}>{label}</h2>}
          {inputs.map(input => (
            <Input key={input.key} input={input} onFill={onFill} />
          ))}
        </aside>
      )}
      <div className={styles.bed}>
        <div className={styles.light}>
          <ColorBackdrop src={picture.stillUrl} className={styles.glow} />
        </div>
        <Picture key={picture.id} post={post} picture={picture} />
        <button
          type="button"
          className={styles.fold}
          aria-expanded={isOpen}
          aria-label={label}
          onClick={() => setIsOpen(!isOpen)}
        >
          <SvgIcon icon={isOpen ? 'base-arrowLeft' : 'base-arrowRight'} size={16} />
          {!isOpen && label}
        </button>
      </div>
    </div>
  )
}

function Picture({ post, picture }: Pick<PostStageProps, 'post' | 'picture'>) {
  // Called before the video branch, because hooks must run in the same order on every render. Only
  // the image uses the result.
  const watermarkProps = useWatermarkParams({ dy: '40' }, isEmojiComposite(picture))
  const { url, stillUrl, width, height, isVideo } = picture
  // A picture of 900 by 1200 gives 0.75; with both sizes 0, NaN falls back to 1. The cast is there
  // because CSSProperties doesn't know custom properties.
  const ratio = { '--ratio': width / height || 1 } as CSSProperties
  if (isVideo)
    return (
      <div className={styles.result} style={ratio}>
        <VideoPlayer src={url} poster={stillUrl} loop controls autoPlay allowMemoMuted />
      </div>
    )
  // Made from the still and set as the background, so the img simply covers it when loaded.
  const early = fittingImageUrl(stillUrl, WALL_PX)
  return (
    <div className={styles.result} style={{ ...ratio, backgroundImage: `url("${early}")` }}>
      <img
        src={cdnImageUrl(url, { watermarkProps })}
        alt={post.content || i18n.get('Common_Picture_Label')}
      />
    </div>
  )
}

/**
 * Anything whose compType isn't 'text' is treated as media, and a video is preferred to an image.
 * For text, dir="auto" lets the words themselves set the reading direction.
 */
function Input({ input, onFill }: { input: RunInput } & Pick<PostStageProps, 'onFill'>) {
  const { title, compType, image, videoSrc, text, param } = input
  const content =
    compType === 'text' ? (
      <span dir="auto" className={styles.text}>
        {text}
      </span>
    ) : (
      <AutoplayMedia
        src={videoSrc || fittingImageUrl(image ?? '', INPUT_PX)}
        alt={title ?? ''}
        className={styles.photo}
      />
    )
  // Becomes a button only with both a handler and a non-empty param; otherwise the same content
  // stands in a plain div with the same class, so both look alike apart from the icon.
  return (
    <div className={styles.input}>
      {title && <h3>{title}</h3>}
      {onFill && param ? (
        <button
          type="button"
          className={compType === 'text' ? styles.said : styles.shown}
          title={i18n.get('Business_CreateTheSame_Action')}
          onClick={() => onFill(param)}
        >
          {content}
          <SvgIcon icon="base-fillIn" size={16} className={styles.fill} />
        </button>
      ) : (
        <div className={compType === 'text' ? styles.said : styles.shown}>{content}</div>
      )}
    </div>
  )
}
