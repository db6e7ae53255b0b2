/*
 * Hands `showCredits` on to the user area and adds the developers' entrance only with `hasApi`.
 */
import { NavUserArea } from '#/features/account/wide/NavUserArea'
import type { BarUserProps } from '#/wide-kit/BarUser'
import { NavEntrances } from './NavEntrances'

export const OwnBarUser = ({ showCredits, hasApi }: BarUserProps) => (
  <NavUserArea showCredits={showCredits}>{hasApi && <NavEntrances look="word" />}</NavUserArea>
)
