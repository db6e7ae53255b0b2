/*
 * Turns the catalogue into a filled world by handing one Opening, made from the catalogue and the
 * new world, to one step after another. The steps' results are not used: they work by changing
 * what they are given, and the world is returned at the end.
 */
import { addApp, addEvents } from '../opening/addApps'
import { addCanvases } from '../opening/addCanvases'
import { addComments, addLikes, addMessages, addRewards } from '../opening/addDeeds'
import { addUser } from '../opening/addPeople'
import { addPosts } from '../opening/addPosts'
import { Opening } from '../opening/Opening'
import type { Catalogue } from './Catalogue'
import { createEmptyWorld } from './createEmptyWorld'
import { placeFiles } from './placeFiles'
import type { World } from './World'

/** Fills an empty world with the written people, apps, posts and everything around them. */
export function openWorld(catalogue: Catalogue, openedAt: number): World {
  const world = createEmptyWorld(openedAt)
  const opening = new Opening(catalogue, world)
  // Copies into the existing files object, so the Opening made above still sees the same one.
  Object.assign(world.files, placeFiles(catalogue))
  const { creators, accounts } = catalogue.users
  for (const person of [...creators, ...accounts]) addUser(opening, person)
  for (const app of catalogue.apps.apps) addApp(opening, app)
  addEvents(opening)
  addPosts(opening)
  addLikes(opening)
  addComments(opening)
  addMessages(opening)
  addRewards(opening)
  addCanvases(opening)
  return world
}
