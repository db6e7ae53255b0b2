import { askIfGrownUp } from './askIfGrownUp'

/** Labels that the server gives to content for adults. */
const ADULT_TAGS = ['大尺度性感', '中尺度性感', '漏点']

/** Asks visitors of an app for adults whether they are one. */
export function confirmAge(tags: string[] = []): void {
  if (tags.some(tag => ADULT_TAGS.includes(tag))) askIfGrownUp()
}
