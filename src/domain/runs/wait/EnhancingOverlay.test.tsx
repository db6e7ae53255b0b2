// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { i18n, type TextKey } from '#/foundation/i18n/i18n'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../../translations/en-US.json'
import { EnhancingOverlay } from './EnhancingOverlay'

i18n.init('en-US', english)

test.each<[number, TextKey]>([
  [0, 'Business_EnhancingLoading_Text'],
  [9, 'Business_SavingImageLoading_Text'],
  [12.5, 'Business_ComingLoading_Text'],
  [60, 'Business_ComingLoading_Text'],
])('after %s s a picture that is being sharpened says how far it is', async (age, text) => {
  const { host } = await renderView(<EnhancingOverlay startTime={Date.now() - age * 1000} />)
  expect(host.querySelector('p')?.textContent).toBe(english[text as keyof typeof english])
})
