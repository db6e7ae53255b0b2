/*
 * Builds inputs for tests from plain defaults; `more` is spread last, so its fields win.
 */
import type { DescriptionInput } from '#/foundation/api/records/forms'

export const makeInput = (
  id: string,
  tags: string[],
  more: Partial<DescriptionInput> = {},
): DescriptionInput => ({
  id,
  tags,
  title: `Input ${id}`,
  value: '',
  color: 'VIOLET',
  allowCustomOption: false,
  userValue: '',
  ...more,
})
