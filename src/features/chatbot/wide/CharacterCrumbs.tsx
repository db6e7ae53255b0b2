/*
 * Shows the way from home to the character pages as links, with the page one is on as plain text
 * marked aria-current. The last crumb is made from the name in the address alone, so it needs no
 * request: each part between dashes gets a capital and each dash becomes a space.
 */
import { i18n } from '#/foundation/i18n/i18n'
import { PopupId } from '#/foundation/popupIds'
import { ScreenLink } from '#/navigation/ScreenLink'
import { SvgIcon } from '#/ui-kit/icons/SvgIcon'
import styles from '#/wide-kit/crumbs.module.css'

/** "sir-ribbold" is Sir Ribbold. */
const nameOf = (urlName: string): string =>
  urlName.replace(
    /(^|-)([^-]*)/g,
    (_, dash, word) => (dash && ' ') + word.charAt(0).toUpperCase() + word.slice(1),
  )

/** Where one is among the characters. */
export default function CharacterCrumbs({ characterName }: { characterName?: string }) {
  // Serves both branches: a link when a character is named, the current crumb when none is.
  const characters = i18n.get('Chatbot_Message_More')
  return (
    <nav className={styles.crumbs}>
      <ScreenLink to={PopupId.HomePage} params={{}}>
        {i18n.get('Vavuze_Home_Tab')}
      </ScreenLink>
      <SvgIcon icon="base-arrowRight" size={14} />
      {characterName ? (
        <>
          <ScreenLink to={PopupId.CharactersPage} params={{}}>
            {characters}
          </ScreenLink>
          <SvgIcon icon="base-arrowRight" size={14} />
          <bdi aria-current="page">{nameOf(characterName)}</bdi>
        </>
      ) : (
        <span aria-current="page">{characters}</span>
      )}
    </nav>
  )
}
