import { useEffect } from 'react'
import { encodeSegment } from '#/foundation/api/path'
import { replaceAddress } from '#/navigation/popupStack'
import { CharacterRoom } from './CharacterRoom'
import { CharacterWall } from './CharacterWall'

/** Everybody one can talk to, or the talk with the one whom the address names. */
export function CharactersPage({ characterName }: { characterName?: string }) {
  const urlName = characterName?.toLowerCase()

  useEffect(() => {
    if (urlName && urlName !== characterName) replaceAddress(`/characters/${encodeSegment(urlName)}`)
  }, [urlName, characterName])

  return urlName ? <CharacterRoom key={urlName} urlName={urlName} /> : <CharacterWall />
}
