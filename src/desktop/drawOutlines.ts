import { AppPageOutline } from '#/features/app-detail/wide/AppPageOutline'
import { BlogOutline } from '#/features/blog/wide/BlogOutline'
import { CharactersOutline } from '#/features/chatbot/wide/CharactersOutline'
import { RoomSkeleton } from '#/features/chatbot/wide/RoomSkeleton'
import { DevelopersOutline } from '#/features/developers/wide/DevelopersOutline'
import { FormBuilderOutline } from '#/features/editors/form/FormBuilderOutline'
import { WorkflowBuilderOutline } from '#/features/editors/workflow/WorkflowBuilderOutline'
import { BecomeBuilderOutline } from '#/features/feed/wide/BecomeBuilderOutline'
import { CollectionOutline } from '#/features/feed/wide/CollectionOutline'
import { RankingOutline } from '#/features/feed/wide/RankingOutline'
import { ResultsOutline } from '#/features/search/wide/ResultsOutline'
import { ProfileOutline } from '#/features/social/wide/profile/ProfileOutline'
import { PictureOutline, PostOutline } from '#/features/social/wide/works/DetailOutline'
import { PopupId } from '#/foundation/popupIds'
import { PeopleOutline } from '#/wide-kit/PeopleOutline'
import { TopicOutline } from '#/wide-kit/TopicOutline'
import { type Outlines, outlines } from './outlineOf'

/** Each keeps the place of what its screen shows while it loads. */
Object.assign(outlines, {
  [PopupId.AppDetailPage]: AppPageOutline,
  [PopupId.PostDetail]: PostOutline,
  [PopupId.PicturePage]: PictureOutline,
  [PopupId.PersonalPopup]: ProfileOutline,
  [PopupId.SearchWrapper]: ResultsOutline,
  [PopupId.RankingPage]: RankingOutline,
  [PopupId.CollectionPage]: CollectionOutline,
  [PopupId.CharactersPage]: CharactersOutline,
  [PopupId.ChatbotDetailPopup]: RoomSkeleton,
  [PopupId.MessageList]: PeopleOutline,
  [PopupId.FollowPopup]: PeopleOutline,
  [PopupId.TopicDetail]: TopicOutline,
  [PopupId.BlogPage]: BlogOutline,
  [PopupId.DevelopersPage]: DevelopersOutline,
  [PopupId.BecomeBuilderPage]: BecomeBuilderOutline,
  [PopupId.FormBuilder]: FormBuilderOutline,
  [PopupId.WorkflowBuilder]: WorkflowBuilderOutline,
} satisfies Outlines)
