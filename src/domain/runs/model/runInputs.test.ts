// @vitest-environment happy-dom
import { describe, expect, it, vi } from 'vitest'
import { getAbilityName } from '#/domain/apps/model/abilityName'
import type { ResultImage } from '#/foundation/api/records/tasks'
import { logger } from '#/foundation/log/logger'
import { getResultAbility } from './resultAbility'
import { listInputs, parseInputs } from './runInputs'
import { parseReVideoParam, parseVideoEnhanceParam, videoEnhanceEntries } from './toolParams'

/**
 * Each item stands for one case: "mirror" refers to "open" and must stay hidden, "fixed" is
 * locked, "unsaid" has no isLock and counts as unlocked, and "colour" is a variable inside a
 * prompt, titled there and not at the top level.
 */
const form = JSON.stringify([
  { id: 'open', type: 'cnet', title: 'Face', isLock: false, refedIds: ['mirror'] },
  { id: 'fixed', type: 'cnet', title: 'Aunt', isLock: true },
  { id: 'mirror', type: 'cnet', title: 'Pose', isLock: false, refIds: ['open'] },
  { id: 'unsaid', type: 'cnet', title: 'Old' },
  { id: 'prompt', type: 'description', isLock: false, inputs: [{ id: 'colour', title: 'Colour' }] },
  { id: 'avatar', type: 'digital', title: 'You', isLock: false },
  { id: 'word', type: 'wordArt', title: 'Word', isLock: false },
])
const picture = (id: string) => ({ id, imageUrl: `${id}.png`, path: 'p/' })
/**
 * The repeated "open" and "colour" show where duplicates are merged, "none" lacks a picture, and
 * "other" has an empty text.
 */
const param = JSON.stringify({
  appId: 'a',
  versionId: 'v',
  cnet: [
    picture('open'),
    picture('open'),
    picture('fixed'),
    picture('mirror'),
    picture('unsaid'),
    { id: 'none' },
  ],
  description: [
    { id: 'colour', value: 'red' },
    { id: 'colour', value: 'blue' },
    { id: 'other', value: '' },
  ],
  digitalAvatarId: '96',
  artisticWord: { id: 'word', imageUrl: 'w.png', text: 'HI' },
  videoSpecs: { resolution: 2 },
})
/**
 * Cuts off the query and the folders: "x/p/open.png?w=1" becomes "open.png".
 */
const namesOf = (urls: string[]) => urls.map(url => url.split('?')[0].split('/').at(-1))

describe('the inputs of a run', () => {
  it('are shown at a glance', () => {
    const { images, texts, videoResolution } = parseInputs({ param, form })
    // The locked "fixed" is shown at a glance, the second "open" is merged into the first, and
    // "mirror" and "none" drop out.
    expect(namesOf(images)).toEqual(['96', 'open.png', 'fixed.png', 'unsaid.png', 'w.png'])
    // The first "colour" wins, and the empty text of "other" keeps its place.
    expect(texts).toEqual(['red', ''])
    expect(videoResolution).toBe(2)
  })

  it('are listed with their titles, texts first and the avatar last, each to be used alone', () => {
    const entries = listInputs({ param, form })
    // Unlike the glance, the list keeps both entries of a repeated id, and leaves out the locked
    // picture and the empty text. Word art counts as text, so "HI" stands here and not its file.
    expect(entries.map(({ title, text, image = '' }) => [title, text ?? namesOf([image])[0]])).toEqual([
      ['Colour', 'red'],
      ['Colour', 'blue'],
      ['Word', 'HI'],
      ['Face', 'open.png'],
      ['Face', 'open.png'],
      ['Old', 'unsaid.png'],
      ['You', '96'],
    ])
    // Index 3 is the first picture, after two colours and the word art. Its parameters hold one
    // "open", though the run had two.
    expect(JSON.parse(entries[3].param ?? '')).toEqual({
      appId: 'a',
      versionId: 'v',
      cnet: [picture('open')],
    })
  })

  it.each([
    ['no form', param, ''],
    ['an unreadable form', param, '[{'],
    ['damaged parameters', '{"cnet":5,"description":[null]}', form],
    ['no parameters', undefined, form],
  ])('are empty with %s', (_, text, formText) => {
    // Replaces the logger's error method, so that nothing logged while reading bad input reaches
    // the test output.
    vi.spyOn(logger, 'error').mockReturnValue()
    expect(listInputs({ param: text, form: formText })).toEqual([])
  })
})

it("shows a video's cover for a sharpened video", () => {
  const tool = JSON.stringify({
    imageId: '7',
    imageParamList: [{ imageUrl: 'clip.MOV', cover: 'clip.jpg', path: 'v/' }],
  })
  // The glance gives the cover as a still, while the full entry leads to the clip itself, its
  // upper-case extension kept.
  expect(namesOf(parseVideoEnhanceParam(tool).images)).toEqual(['clip.jpg'])
  expect(videoEnhanceEntries(tool, 'i')[0].videoSrc).toMatch(/\/v\/clip\.MOV$/)
  expect(parseReVideoParam(tool)).toMatchObject({ imageId: '7' })
  expect(parseReVideoParam('{}')).toBeUndefined()
})

// Without a source type the app naming decides, even for no picture at all. A source type of 0 is
// not missing, so the last row takes the other path, through the task type, and ends without a
// name.
it.each<[string, Parameters<typeof getResultAbility>[0], string | undefined]>([
  ['nothing', undefined, 'orvo'],
  ['a short film', { appInfo: { appCategory: '3' } } as ResultImage, 'GENERATE_VIDEO'],
  ['a template face swap', { sourceType: 10 }, 'FACESWAP'],
  ['a picture without app', { sourceType: 0 }, undefined],
])('names the ability behind %s', (_, value, name) => {
  expect(getResultAbility(value)).toBe(name)
})

it('names the ability of a video form', () => {
  expect(getAbilityName('[{"type":"videoGen"}]')).toBe('GENERATE_VIDEO')
})
