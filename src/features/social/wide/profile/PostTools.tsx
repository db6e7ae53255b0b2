/*
 * Gives a posted picture its corner tools: everyone can share it, and only the owner also gets
 * download and deletion. It prepares the actions and leaves the buttons to `CornerTools`. Deletion
 * asks for confirmation first.
 */
import { requireLogin } from '#/account/requireLogin'
import { deletePost } from '#/domain/posts/deletePost'
import { livePosts } from '#/domain/posts/livePosts'
import type { PostView } from '#/domain/posts/model/postResources'
import { useDownloads } from '#/domain/runs/actions/DownloadMenu'
import { saveResult } from '#/domain/runs/actions/saveResult'
import { createShareActions } from '#/domain/share/createShareActions'
import { describePost } from '#/features/social/posts/describePost'
import { usePersonalStore } from '#/features/social/profile/store/usePersonalStore'
import { i18n } from '#/foundation/i18n/i18n'
import { showConfirm } from '#/ui-kit/feedback/showConfirm'
import { CornerTools } from './CornerTools'

const askToDelete = (post: PostView) =>
  showConfirm({
    title: i18n.get('Delete_Post_Title'),
    subTitle: i18n.get('Delete_Post_Describe'),
    okText: i18n.get('Common_Delete_Action'),
    onOk: () => void deletePost(post),
  })

/** Whoever has posted a picture can also save it, and take it back. */
export function PostTools({ post }: { post: PostView }) {
  const isVisitor = usePersonalStore(state => state.initInfo.isVisitor)
  // Only the first resource can be saved, however many the post has. Without one, `save` does
  // nothing, while sharing and deletion still work.
  const picture = post.resources[0]?.resource

  const share = () =>
    void createShareActions().sharePost({
      ...describePost(post, 'profile'),
      // Stands after the spread, so nothing from `describePost` can replace it. The live count
      // rises by 1 when this is called, not at the press itself.
      inEffect: () => livePosts.add(post.id, { shareTotal: 1 }),
    })
  // The picture is checked before the login, so nobody is asked to log in for nothing.
  const save = () => picture && requireLogin('none', () => void saveResult(picture, 'profile'))
  // Called for visitors too, though they see no download: a hook has to run in every render.
  const downloads = useDownloads(picture, save)

  return (
    <CornerTools
      onShare={share}
      entries={
        isVisitor
          ? []
          : [
              {
                key: 'save',
                title: i18n.get('Business_Download_Action'),
                children: downloads,
                onSelect: save,
              },
              {
                key: 'delete',
                title: i18n.get('Profile_AppCard_Delete_HoverAct'),
                isDanger: true,
                onSelect: () => askToDelete(post),
              },
            ]
      }
    />
  )
}
