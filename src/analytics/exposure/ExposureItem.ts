/** What a card tells of itself in its element's data attributes. */
export type ExposureItem = {
  /** `data-appid` */
  appid: string
  /** `data-topic` */
  topicId: string
  /** `data-rec`: why the recommendations chose the card. */
  rec?: string
  /** `data-scene` */
  user_scene: string
  /** `data-ability` */
  ability_name: string
  /** `data-idx`: the place in the list, counted from 1. */
  idx: string
}

export function readExposureItem({ dataset }: HTMLElement): ExposureItem {
  const { appid = '', topic = '', rec, scene = '', ability = '', idx = '' } = dataset
  return { appid, topicId: topic, rec, user_scene: scene, ability_name: ability, idx }
}
