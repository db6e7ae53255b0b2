// @vitest-environment happy-dom
import { describe, expect, it, vi } from 'vitest'
import { deriveConsumeItems } from '#/domain/forms/model/deriveConsumeItems'
import { findItem, itemsOf } from '#/domain/forms/model/FormItem'
import { groupByType } from '#/domain/forms/model/formGroups'
import { syncReferencedImages } from '#/domain/forms/model/syncReferencedImages'
import { toGenerateParams } from '#/domain/forms/model/toGenerateParams'
import { validateGenerateForm } from '#/domain/forms/model/validateGenerateForm'
import type { AppSample, Publication } from '#/foundation/api/records/apps'
import type { DigitalAvatar } from '#/foundation/api/records/files'
import { i18n } from '#/foundation/i18n/i18n'
import { logger } from '#/foundation/log/logger'
import english from '../../../../translations/en-US.json'
import { isNodeApp } from './appKind'
import { formToNodeParam, nodeParamToForm } from './nodeParams'
import { openingApp, openingApps } from './openingApps.fixture'
import { parseAppDetail } from './parseAppDetail'
import { readObject } from './storedParam'

i18n.init('en-US', english)

/**
 * Left out of the run test; its stored form serves further down as the one that is cut off.
 */
const UNREADABLE_APP = 'nood1'
/** The client's tools run it with words of their own: there is nothing to fill in. */
const TOOL_APP = 'word5'
/**
 * Everything is switched on, so that a sample's form has to satisfy all of these checks together.
 */
const RUN_CHECKS = {
  validFormEmpty: true,
  validProhibitedWords: true,
  validCnetReady: true,
  validGroupCnetReady: true,
  validVideoReady: true,
  validFormReady: true,
}

/**
 * Takes the items through the steps that follow parsing: first those the user sees, then the
 * pictures that items take from each other. Tests that only look at the parsed items call
 * `parseAppDetail` directly.
 */
const openForm = (publication: Publication, options?: Parameters<typeof parseAppDetail>[1]) =>
  syncReferencedImages(deriveConsumeItems(parseAppDetail(publication, options).completeFormNode))

describe('parseAppDetail', () => {
  // Paired with the short id, which the test's title prints through %s.
  const readableApps = openingApps
    .filter(({ resource }) => ![UNREADABLE_APP, TOOL_APP].includes(resource.shortId))
    .map(publication => [publication.resource.shortId, publication] as const)

  it.each(readableApps)('%s opens, takes the inputs of its samples and runs with them', (_, publication) => {
    const { resource, relatedImages } = publication
    const isNode = isNodeApp(resource)
    const main = resource.sampleImage as AppSample
    const options = { ...RUN_CHECKS, isNodeApp: isNode }
    // The main sample alone has to pass validation; the loop below compares the parameters of
    // every sample.
    expect(
      validateGenerateForm(false, openForm(publication, { initParam: main.param }), options),
    ).toBeUndefined()

    // A round trip: stored parameters fill the form, the form is read back into parameters, and
    // both ends must agree.
    for (const { param } of [main, ...relatedImages]) {
      const form = openForm(publication, { initParam: param })
      const params = toGenerateParams(groupByType(form))
      const stored = nodeParamToForm(param)
      // Compared as a list of JSON texts, so order matters twice: pictures must stand before
      // texts, and `imageUrl` before `path` within a picture's text.
      if (isNode)
        expect(formToNodeParam(params).nodeParam).toEqual(readObject<{ nodeParam: [] }>(param)?.nodeParam)
      expect(params.description).toEqual(stored.description)
      // Each stored picture must come back, but the form may yield more than were stored.
      expect(params.cnet).toEqual(expect.arrayContaining(stored.cnet ?? []))
      expect(params.video?.[0].mediaUrl).toBe(stored.video?.[0].mediaUrl)
      expect(params.digitalAvatarId).toBe(stored.digitalAvatarId)
      expect(params.artisticWord?.text).toBe(stored.artisticWord?.text)
      // The samples of form apps carry a size and perhaps a style whether or not the form shows
      // such an item, so these are compared only where it does.
      if (findItem(form, 'size')) expect(params.size).toEqual(stored.size)
      if (findItem(form, 'style')) expect(params.styleId).toBe(stored.styleId)
    }
  })

  // Text that breaks off, no text at all, valid JSON of the wrong shape, an unknown type and a
  // null entry must all end in an empty list, not in an exception.
  it.each([
    ['cut off', openingApp(UNREADABLE_APP).resource.form],
    ['missing', undefined],
    ['not a list', '{"a":1}'],
    ['of an unknown item', '[{"type":"hologram"}]'],
    ['holding nothing', '[null]'],
  ])('opens without items when the stored form is %s', (_, form) => {
    // Keeps any error logged for these forms out of the test output.
    vi.spyOn(logger, 'error').mockReturnValue()
    const publication = openingApp('boat7')
    // Copied at both levels, because the publication is shared with the other tests.
    const damaged = { ...publication, resource: { ...publication.resource, form } }
    expect(parseAppDetail(damaged).completeFormNode).toEqual([])
  })

  it('keeps fields of a wrong shape out of the items', () => {
    // Numbers become text ids, and null or wrongly typed fields become empty lists or texts.
    // Position is the subtle one: '0' is read as 0, while '' must give undefined, although
    // `Number('')` would be 0. A lone description turns into the single tag 'red'.
    const form = JSON.stringify([
      { id: 7, type: 'cnet', refIds: null, refedIds: 'x', imgData: null, cnets: [{}], position: '0' },
      { id: '8', type: 'description', inputs: [{ id: '9', title: 'Colour', description: 'red' }], text: 5 },
      { id: '10', type: 'style', ids: {}, selectId: null },
      { id: '11', type: 'cnet', position: '', refIds: [] },
    ])
    const publication = openingApp('boat7')
    const { completeFormNode } = parseAppDetail({
      ...publication,
      resource: { ...publication.resource, form },
    })
    expect(completeFormNode).toMatchObject([
      { id: '7', refIds: [], refedIds: [], imgData: '', position: 0 },
      { inputs: [{ tags: ['red'], userValue: '', color: 'VIOLET', inputType: 0 }], text: '5' },
      { ids: [], selectId: '' },
      { id: '11', position: undefined },
    ])
  })

  // Both apps are reopened with their author's parameters. Whatever the user has no replacement
  // for must come out empty, so that nothing of the author's is left.
  it("puts the user's own picture and avatar in place of the author's", () => {
    const recentImages = [{ id: '1', filename: 'mine.jpg', path: 'assets/mine/' }]
    const digitalAvatars = [{ id: 'my-avatar' } as DigitalAvatar]
    const reopen = (shortId: string, own: object) => {
      const publication = openingApp(shortId)
      const initParam = publication.resource.sampleImage?.param
      return openForm(publication, { initParam, needReplaceParam: true, ...own })
    }
    // Only the first picture that refers to no other item gets the user's file; the second is
    // blanked. Without recent pictures both are blank.
    const faces = itemsOf(reopen('glob2', { recentImages }), 'cnet').map(item => item.imgData)
    expect(faces).toEqual(['mine.jpg', ''])
    expect(itemsOf(reopen('glob2', {}), 'cnet').map(item => item.imgData)).toEqual(['', ''])
    // The picture item follows the avatar item, so replacing the avatar's id changes the picture
    // too.
    const mirrored = itemsOf(reopen('gold5', { digitalAvatars }), 'cnet').map(item => item.imgData)
    expect(mirrored).toEqual(['my-avatar'])
    expect(findItem(reopen('gold5', {}), 'digital')?.avatarInfo?.id).toBeFalsy()
  })
})
