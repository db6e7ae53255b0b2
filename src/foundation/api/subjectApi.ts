/*
 * Reads topics with their posts and apps, and finds topics for a set of pictures. Each method only
 * builds a request and hands on the client's reply, with ids put into the address through `path`.
 */
import { httpClient } from '#/foundation/net/httpClient'
import { path } from './path'
import type { Publication } from './records/apps'
import type { Id, PageQuery } from './records/common'
import type { Post, Topic } from './records/posts'
import type { ListReply, PageReply, Reply } from './reply'

type TopicQuery = PageQuery & { topicId: Id }

/** The topics that posts belong to. */
export const subjectApi = {
  getTopicList: (query?: PageQuery): PageReply<Topic> =>
    httpClient.get({ url: '/api/resources/v1/subject/list', data: query }),

  // A reply can succeed and still hold null, so check the topic before reading it.
  getTopicInfo: (query: { topicId: Id }): Reply<Topic | null> =>
    httpClient.get({ url: path`/api/resources/v1/subject/info/${query.topicId}`, data: query }),

  /** `sortType` 0: hot, 1: new. */
  getTopicPosts: ({ topicId, ...query }: TopicQuery & { sortType?: 0 | 1 }, uniqueId = ''): PageReply<Post> =>
    httpClient.get({
      url: path`/api/resources/v1/subject/${topicId}/posts`,
      data: query,
      headers: { uniqueId },
    }),

  // The whole query is sent, so `topicId` stands in the address and in the data; `getTopicPosts`
  // takes it out first.
  getTopicConfigApps: (query: TopicQuery): PageReply<{ pubApp: Publication }> =>
    httpClient.get({ url: path`/api/resources/v1/subject/${query.topicId}/config-apps`, data: query }),

  /** What to propose when a post is made of these pictures. */
  getTopicsByImageIds: (imageIdList: Id[]): ListReply<Pick<Topic, 'id' | 'name'>> =>
    httpClient.post({ url: '/api/resources/v1/subject/imageIds', data: { imageIdList } }),
}
