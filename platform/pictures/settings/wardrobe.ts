import type { Scene } from '../kit/Scene'
import { describePerson } from '../people/describePerson'
import { drawPlace, drawWeather } from '../places/drawPlace'
import { dressGuests, type GuestScene } from './showGuest'

/** In the clothes that the words describe, where one would wear them. */
export function dressUp(scene: GuestScene) {
  const [, clothes = '', place = ''] = /dressed in ([^;,]+),?(.*)/.exec(scene.wish) ?? []
  const { outfit, cloth, pattern, hat } = describePerson('', clothes)
  const drawOutdoors = (inner: Scene) => {
    drawPlace(inner, place)
    drawWeather({ ...inner, words: place })
  }
  dressGuests(scene, drawOutdoors, { outfit, cloth, pattern, hat })
}
