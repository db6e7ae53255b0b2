// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { buildExampleParams } from './requestExample'

/**
 * Has no path, so the entries made from it show which path gets filled in.
 */
const photo = { id: 'photo', imageUrl: 'joe.jpg' }

test('an app is run with the inputs that its form takes', () => {
  // Covers the rule for inputs that refer to another: "photo" refers to none and stays, "same"
  // refers to "photo" and is dropped, "locked" does so too but is kept for its isLock.
  const form = [
    { id: 'photo', type: 'cnet', refIds: [] },
    { id: 'same', type: 'cnet', refIds: ['photo'] },
    { id: 'locked', type: 'cnet', refIds: ['photo'], isLock: true },
  ]
  // The words inside the description must survive as they are, while the bare null and false
  // become Python's None and False. The quotes around APPID are escaped there, so it isn't taken
  // for the placeholder.
  const param = {
    cnet: [photo, { ...photo, id: 'same' }, { ...photo, id: 'locked', path: 'own/' }],
    description: [{ id: 'words', value: 'true "null" colors, "APPID"' }],
    styleId: null,
    video: false,
    generateNum: 4,
    ...{ async: true, language: 'en', ifCostPoint: true, appId: '1820000000000000039' },
  }
  // Compares the whole text, so the order of the keys and the indentation count too. generateNum
  // drops from 4 to 1, and only the picture without a path gets one made from the app's id.
  expect(buildExampleParams(JSON.stringify(param), JSON.stringify(form))).toBe(`{
    "appId": appId,
    "cnet": [
        {
            "id": "photo",
            "imageUrl": "joe.jpg",
            "path": "/assets/application/app_1820000000000000039/form/"
        },
        {
            "id": "locked",
            "imageUrl": "joe.jpg",
            "path": "own/"
        }
    ],
    "description": [
        {
            "id": "words",
            "value": "true \\"null\\" colors, \\"APPID\\""
        }
    ],
    "styleId": None,
    "video": False,
    "generateNum": 1
}`)
})

test('a workflow takes the same lists, and what nobody can read stays as it is', () => {
  // Each param is JSON inside JSON, so it has to be parsed a second time before its picture or
  // text can be found.
  const nodeParam = [
    { id: 'n1', param: '{"imageUrl":"joe.jpg","path":"own/"}' },
    { id: 'n2', param: '{"text":"rain"}' },
  ]
  // The text "rain" has to come out under "value", and the nodeParam wrapper must be gone.
  const text = buildExampleParams(JSON.stringify({ appId: '1', nodeParam }), '{"vertexes":[]}')
  expect(text).toContain('"imageUrl": "joe.jpg"')
  expect(text).toContain('"value": "rain"')
  expect(text).not.toContain('nodeParam')
  expect(buildExampleParams('not JSON')).toBe('not JSON')
})
