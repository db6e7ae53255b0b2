import { i18n } from '#/foundation/i18n/i18n'

/** What the client says about likes, in the present language. */
export const likeTexts = () => ({
  successToast: i18n.get('Common_Like_Successful_Toast'),
  guideBubble: i18n.get('Common_Like_Guide'),
  tabGuide: i18n.get('Common_Like_Tab_Guide'),
  tabLabel: i18n.get('Discover_Like_Tab'),
  emptyDesc: i18n.get('Discover_Likes_Empty_Desc'),
})
