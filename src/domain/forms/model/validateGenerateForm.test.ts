// @vitest-environment happy-dom
import { expect, it } from 'vitest'
import { i18n } from '#/foundation/i18n/i18n'
import english from '../../../../translations/en-US.json'
import { createFormItem } from './createFormItem'
import type { FormItem, FormItemType } from './FormItem'
import { syncReferencedImages } from './syncReferencedImages'
import { type ValidateOptions, validateGenerateForm } from './validateGenerateForm'

i18n.init('en-US', english)

/**
 * The spread is shallow: a given avatarInfo replaces the default one as a whole.
 */
const item = (type: FormItemType, fields: object = {}) => ({ ...createFormItem(type), ...fields }) as FormItem
const photo = item('cnet', { imgData: 'a.png' })
const prompt = item('description', { text: 'a boat' })
const style = item('style', { selectId: '5' })

// Each row names the single check to switch on, the items, the build items and the expected
// message key, where undefined means that the form passes. Typing the check as a key of
// ValidateOptions makes a misspelled name a compile error instead of a row that tests nothing.
it.each<[string, keyof ValidateOptions, FormItem[], FormItem[] | undefined, string | undefined]>([
  ['a missing style', 'validStyleReady', [photo], [photo], 'Build_BuildPage_StyleOne_Toast'],
  ['a chosen style', 'validStyleReady', [photo], [style], undefined],
  ['no motion video', 'validVideoAnimateReady', [], [item('animate')], 'MotionImitation_Video_Toast'],
  ['only a style', 'validFormEmpty', [style], undefined, 'Build_BuildPage_AnyNeeded_Toast'],
  ['a style and a prompt', 'validFormEmpty', [style, prompt], undefined, undefined],
  [
    'a style and a video prompt',
    'validFormEmpty',
    [style, item('videoGen')],
    undefined,
    'Build_BuildPage_AnyNeeded_Toast',
  ],
  [
    'a bad word',
    'validProhibitedWords',
    [item('description', { text: 'nude' })],
    undefined,
    'Build_BuildPage_Prohbitwords_Toast',
  ],
  [
    'an avatar that is still being made',
    'validAvatarReady',
    [item('digital', { avatarInfo: { id: '96', state: 0 } })],
    undefined,
    'Build_BuildPage_Digital_Toast',
  ],
  [
    'an upload',
    'validCnetReady',
    [item('cnet', { isUploading: true })],
    undefined,
    'Build_BuildPage_IsUpload_Toast',
  ],
  [
    'a face without picture',
    'validGroupCnetReady',
    [item('cnet', { position: 0 })],
    undefined,
    'Build_BuildPage_GroupCnet_Toast',
  ],
  ['nothing to draw from', 'validAnyGenNeeded', [style, item('size')], [], 'Build_BuildPage_AnyNeeded_Toast'],
  ['one of two photos', 'validFormReady', [photo, item('cnet')], undefined, undefined],
  ['no answer', 'validFormReady', [photo, item('description')], undefined, 'Build_BuildPage_ItemOne_Toast'],
  [
    'an open group photo for the API',
    'validContainIllegalComp',
    [],
    [item('groupPhoto')],
    'Build_BuildPage_IllegalComp_Toast',
  ],
])('%s', (_, check, items, buildItems, text) => {
  // Only the named check is on, so the message can't come from another one.
  expect(validateGenerateForm(true, items, { [check]: true }, buildItems)?.text).toBe(text)
  // The same items pass once no check is requested: each check has to be asked for.
  expect(validateGenerateForm(true, items, {}, buildItems)).toBeUndefined()
})

it('wants every input of a workflow app', () => {
  // The table above accepts one photo of two under validFormReady; with isNodeApp the same pair
  // fails because of the empty second image.
  const options = { validFormReady: true, isNodeApp: true }
  const form = [photo, item('cnet')]
  expect(validateGenerateForm(false, form, options)?.text).toBe('Build_BuildPage_ItemOne_Toast')
  // The verdict stays the same, but with isAllParamsShow off the user gets a different message.
  expect(validateGenerateForm(false, form, { ...options, isAllParamsShow: false })?.text).toBe(
    'Workflow_Toast_Param_Lack',
  )
})

it('gives pictures to the items that refer to them', () => {
  // The original image is what a referring item receives, together with the fixed folder for
  // avatar covers.
  const avatar = item('digital', { avatarInfo: { id: '96', originImage: 'me.png' } })
  const fromPhoto = item('cnet', { refIds: [photo.id] })
  const fromAvatar = item('cnet', { refIds: [avatar.id] })
  // Its source doesn't exist, so the item must come back with the picture it had, not an empty
  // one.
  const fromNowhere = item('cnet', { refIds: ['gone'], imgData: 'old.png' })
  // The two sources lead the list and are cut off by the slice, leaving the three referring items
  // in order. The source is found by id in the whole list, so it need not stand before the item
  // that refers to it.
  expect(syncReferencedImages([photo, avatar, fromPhoto, fromAvatar, fromNowhere]).slice(2)).toMatchObject([
    { imgData: 'a.png' },
    { imgData: 'me.png', path: 'assets/digital_avatar/origin/cover_image/' },
    { imgData: 'old.png' },
  ])
})
