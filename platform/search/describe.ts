/*
 * Brings apps, posts and people into one searchable form. The functions for apps and posts take
 * the platform first and answer a function of one row, since the names of makers, labels and
 * topics lie in other tables. Where a maker is not found, people stays undefined.
 */
import type { PostRow, User } from '../keeping/World'
import type { Platform } from '../Platform'
import type { PublishedApp } from '../show/showApp'
import { listFormItems } from '../show/showForm'
import { isRecord } from '../util/isRecord'
import type { Searchable } from './findMatches'

// What apps, posts and people can be found by.

export const describeApp =
  ({ world, catalogue }: Platform) =>
  (app: PublishedApp): Searchable => {
    const { labels, topics } = catalogue.labels
    // Each style item gives its chosen id; other items give an empty list, which flatMap drops.
    const styleIds = listFormItems(app).flatMap(item => (item.type === 'style' ? [item.selectId] : []))
    const named = [
      ...(labels.app ?? []).filter(({ id }) => app.labels.includes(id)),
      ...topics.filter(({ apps }) => apps.includes(app.shortId)),
      ...catalogue.styles.styles.filter(({ id }) => styleIds.includes(id)),
    ]
    return {
      name: app.name,
      people: world.users[app.userId]?.name,
      tags: named.map(({ name }) => name).join(' '),
      text: `${app.summary} ${app.description}`,
    }
  }

export const describePost =
  ({ world, catalogue }: Platform) =>
  (post: PostRow): Searchable => {
    // The first picture alone speaks for the post. Without it, both the app's name and the answers
    // come out empty.
    const image = world.images[post.imageIds[0]]
    const topics = catalogue.labels.topics.filter(({ id }) => post.subjects.includes(id))
    return {
      name: `${post.content} ${post.en ?? ''}`,
      people: world.users[post.userId]?.name,
      tags: topics.map(({ name }) => name).join(' '),
      text: `${world.apps[image?.appId]?.name ?? ''} ${listAnswers(image?.param)}`,
    }
  }

export const describePerson = ({ name, introduce }: User): Searchable => ({ name, text: introduce })

/** What was written into the app's form tells what the picture shows. */
function listAnswers(param = '{}'): string {
  // The default serves where there is no picture. Values 'red' and 'cat' become 'red cat'; a
  // description that is no list gives an empty text.
  const { description } = JSON.parse(param)
  const answers = Array.isArray(description) ? description.filter(isRecord) : []
  return answers.map(({ value }) => String(value)).join(' ')
}
