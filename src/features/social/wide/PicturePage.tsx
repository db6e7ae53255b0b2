/*
 * Loads one picture by its id and shows it with the actions it allows. PicturePage gets the record
 * through useLoadedWork and fetchPicture, then picks between the picture, an outline and a message
 * with a retry. PictureBody passes the record through usePicture and offers sharing, saving,
 * liking and creating from what comes back. A picture that doesn't exist is told apart from a
 * request that failed: the first sends the viewer back, the second can be tried again.
 */
import { useEffect, useState } from 'react'
import { exposureBatcher } from '#/analytics/exposure/exposureBatcher'
import { countSimilar } from '#/domain/posts/countSimilar'
import type { PostImage } from '#/domain/posts/model/postResources'
import { describeImageShare } from '#/domain/runs/actions/describeImageShare'
import { isPublished, livePictures, usePicture } from '#/domain/runs/livePictures'
import { isAppKind, readResult } from '#/domain/runs/model/readResult'
import { createShareActions } from '#/domain/share/createShareActions'
import type { Id, ShortId } from '#/foundation/api/records/common'
import { resultApi } from '#/foundation/api/resultApi'
import { i18n } from '#/foundation/i18n/i18n'
import { TrackClickClass } from '#/foundation/markers'
import { messageForCode } from '#/foundation/net/errorText'
import { addProduct } from '#/foundation/pageServices/namePage'
import { PopupId } from '#/foundation/popupIds'
import { useInPopup } from '#/foundation/util/layoutContexts'
import { Toast } from '#/foundation/util/Toast'
import { openStack } from '#/navigation/popupStack'
import type { ContainerParams, ScreenParams } from '#/navigation/ScreenParams'
import { usePopupBack } from '#/navigation/usePopupBack'
import { classNames } from '#/ui-kit/classNames'
import { Button } from '#/ui-kit/controls/Button'
import { CompactNumber } from '#/ui-kit/controls/CompactNumber'
import { usePageDescription, usePageTitle } from '#/ui-kit/feedback/ScreenName'
import { useLoadedWork } from '../posts/useLoadedWork'
import { pressPictureLike } from './pressPictureLike'
import { DetailHead, LikeButton, SaveButton, ShareButton } from './works/DetailHead'
import { PictureOutline } from './works/DetailOutline'
import { DetailStage } from './works/DetailStage'
import styles from './works/details.module.css'
import { MissingWork } from './works/MissingWork'
import { SeoInfo } from './works/SeoInfo'
import { StepArrows } from './works/StepArrows'

/** Between these widths of the window, the picture needs the room beside it. */
const [BELOW_PX, BESIDE_PX] = [820, 1100]
/**
 * Letters and digits only, and at least one of them: 'ab12' passes, 'ab-12' and an empty id don't.
 */
const IMAGE_ID = /^[a-z\d]+$/i

type PicturePageProps = ScreenParams[PopupId.PicturePage] & Pick<ContainerParams, 'wrapperAnim'>

/** A picture that somebody has made, with what went into it: over its list, or entered by a shared link. */
export function PicturePage({ imageId, neighbours = [], wrapperAnim }: PicturePageProps) {
  const {
    work: picture,
    problem,
    isLoading,
    reload,
  } = useLoadedWork(imageId, undefined, () => fetchPicture(imageId))
  const goBack = usePopupBack(PopupId.PicturePage, '/')
  // Read once, when the page mounts; resizing later doesn't change it. A window of 820 to 1099
  // pixels starts folded, one of 819 or 1100 starts open.
  const [isOpen, setIsOpen] = useState(
    () => !(window.innerWidth >= BELOW_PX && window.innerWidth < BESIDE_PX),
  )
  // All three parts are needed: while loading there is neither a picture nor a problem yet, and
  // without the last test the page would leave before the answer came.
  const isGone = !picture && !problem && !isLoading

  // Runs as an effect because a toast and a navigation mustn't happen during rendering. It depends
  // on isGone alone, so a later render with a new goBack doesn't show the toast twice.
  useEffect(() => {
    if (!isGone) return
    Toast.error(i18n.get('Search_NoImagesFound_Text'))
    goBack()
  }, [isGone])

  // Comes before the problem test, so a picture at hand stays on show even if a problem is
  // reported too.
  if (picture)
    return (
      <PictureBody
        picture={picture}
        neighbours={neighbours}
        from={wrapperAnim}
        isOpen={isOpen}
        onToggle={() => setIsOpen(!isOpen)}
      />
    )
  // Covers loading, and also the moment between finding the picture gone and leaving the page.
  if (!problem) return <PictureOutline />
  return (
    <MissingWork
      id={PopupId.PicturePage}
      propTitle={problem}
      propButtonText={i18n.get('Chatbot_Message_Try_Again')}
      propAction={reload}
    />
  )
}

/**
 * The neighbours are required here because PicturePage has already replaced missing ones with an
 * empty list.
 */
interface PictureBodyProps extends Required<Pick<PicturePageProps, 'neighbours'>> {
  picture: PostImage
  from: ContainerParams['wrapperAnim']
  isOpen: boolean
  onToggle: () => void
}

/**
 * The fetched record is renamed so that the code below reads the result of usePicture instead.
 */
function PictureBody({ picture: record, neighbours, from, isOpen, onToggle }: PictureBodyProps) {
  const picture = usePicture(record)
  const { id, user, seo, pubId, sameTotal } = picture
  // Only an exact false counts as standing alone; any other value gets the style for lying over
  // something.
  const isOver = useInPopup() !== false
  const isPosted = isPublished(picture)
  // The kind alone isn't enough: create() falls back on pubId when the picture has no
  // appInfo.shortId, so this guarantees it an id.
  const canCreate = isAppKind(picture.kind) && Boolean(pubId)
  // One element for both create buttons. The number appears only for a published picture with at
  // least one copy, so nobody sees a zero.
  const similar = (
    <span>
      {i18n.get('Business_CreateTheSame_Action')}{' '}
      {isPosted && sameTotal > 0 && <CompactNumber num={sameTotal} />}
    </span>
  )
  // Without an appendTitle, addProduct is skipped and the hook gets the empty value itself.
  usePageTitle(seo?.appendTitle && addProduct(seo.appendTitle))
  usePageDescription(seo?.description)

  const share = () =>
    createShareActions().shareImage({
      ...describeImageShare(picture),
      shareWay: 'shareUrl',
      shareOrigin: 'image_detail',
      // Passed as a callback, so the click alone doesn't raise the count.
      inEffect: () => livePictures.add(id, { shareTotal: 1 }),
    })

  /** Opens the app filled in like the picture, or with one of its inputs. The author's photos give way to the user's own. */
  function create(param?: string) {
    // Only null or undefined falls back to the picture's own param; an empty string would be kept.
    // The buttons call create() inside an arrow function, since the click event would otherwise
    // arrive as param.
    openStack(PopupId.AppDetailPage, {
      pubId: picture.appInfo?.shortId || pubId,
      initParam: param ?? picture.param,
      needReplaceParam: true,
      eachRun: { originImageId: id },
    })
    // Not awaited: opening the app doesn't depend on the count.
    void countSimilar(id)
  }

  // Creating is offered in the head and again after the inputs, and canCreate governs both along
  // with onFill, so the three appear or vanish together.
  return (
    <article className={classNames(styles.alone, isOver && styles.over)}>
      <DetailHead id={PopupId.PicturePage} user={user} date={isPosted ? picture.publishDate : undefined}>
        <ShareButton count={picture.shareTotal} onShare={share} />
        <SaveButton picture={picture} />
        {isPosted && (
          <LikeButton
            work={picture}
            className={TrackClickClass.LOGIN_PIC_LIKE}
            onPress={() => pressPictureLike(picture)}
          />
        )}
        {canCreate && (
          <Button
            size="small"
            className={classNames(styles.create, TrackClickClass.APP_IMAGE_CREATE)}
            onClick={() => create()}
          >
            {similar}
          </Button>
        )}
      </DetailHead>
      <DetailStage
        picture={picture}
        alt={seo?.title || i18n.get('Common_Picture_Label')}
        from={from}
        isOpen={isOpen}
        onToggle={onToggle}
        onFill={canCreate ? create : undefined}
        fillClass={TrackClickClass.APP_IMAGE_CREATE}
        after={
          canCreate && (
            <Button
              type="secondary"
              block
              className={classNames(styles.similar, TrackClickClass.APP_IMAGE_CREATE)}
              onClick={() => create()}
            >
              {similar}
            </Button>
          )
        }
      >
        <SeoInfo picture={picture} />
        <StepArrows ids={neighbours} openId={id} paramsOf={imageId => ({ imageId })} />
      </DetailStage>
    </article>
  )
}

/** Answers nothing for a picture that the server doesn't have any more. */
async function fetchPicture(imageId: Id | ShortId): Promise<PostImage | undefined> {
  // An id of the wrong form counts as gone without a request.
  if (!IMAGE_ID.test(imageId)) return undefined
  const reply = await resultApi.find(imageId)
  // Has to come before the next test. A code that has a message is thrown for useLoadedWork to
  // deal with; the other way round, it would pass for a missing picture and no retry would be
  // offered.
  if (messageForCode(reply.code)) throw reply
  // What remains is a non-zero code without a message, or success without data. Both count as
  // gone.
  if (reply.code !== 0 || !reply.data) return undefined
  // Placed after the checks, so only a picture that was found is reported as visited.
  exposureBatcher.add({ exposure_location: 'visit_picDetail', imageId: reply.data.id ?? '' }, 'image')
  return readResult(reply.data)
}
