/*
 * Renders the run form as a user would meet it and checks what appears and what lands in the
 * store. One client page is opened and signed in for the whole run, and the modules under test are
 * imported only after that, so they sit in `client` instead of at the top. `show` gives each form
 * a fresh store and returns readers and a `press` helper, so a test presses or drops something and
 * then reads the items back. Uploads go through the shared page, whose faults are cleared before
 * each test, while image loading and the file dialog are replaced by spies.
 */
import { act } from 'react'
import { afterAll, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { createStore } from 'zustand'
import { type ClientPage, openClientPage } from '#/account/clientPage.fixture'
import { renderView } from '#/foundation/renderView.fixture'
import english from '../../../../translations/en-US.json'
import type { FormItem, FormItemType } from '../model/FormItem'
import type { FormLook } from './formLook'
import type { RunForm } from './useRunForm'

/**
 * Bytes for the files that get sent. Tests that send several append other text, so that no two
 * files have the same content.
 */
const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
)

let page: ClientPage
/**
 * Taken from what `loadClient` returns, so a module added there is typed here without a second
 * list.
 */
let client: Awaited<ReturnType<typeof loadClient>>

/**
 * Only types may be imported from these modules at the top: a static import of a value would load
 * it before the page is open.
 */
async function loadClient() {
  const { createFormItem } = await import('../model/createFormItem')
  const { parseForm } = await import('../model/parseForm')
  const { deriveConsumeItems } = await import('../model/deriveConsumeItems')
  const { imageHistoryStore } = await import('../imageHistoryStore')
  const { useToastStore } = await import('#/foundation/util/Toast')
  const { AppForm } = await import('./AppForm')
  const { AppFormProvider } = await import('./AppFormProvider')
  const { FaceInputs } = await import('./groupPhoto/FaceInputs')
  const { facesOf } = await import('./groupPhoto/findNextFace')
  const { useRunForm } = await import('./useRunForm')
  return {
    createFormItem,
    parseForm,
    deriveConsumeItems,
    imageHistoryStore,
    useToastStore,
    AppForm,
    AppFormProvider,
    FaceInputs,
    facesOf,
    useRunForm,
  }
}

// The order matters: the page first, then the modules that run in it, then the sign-in.
beforeAll(async () => {
  page = await openClientPage()
  client = await loadClient()
  await page.signIn('free@example.com')
})
afterAll(() => page.close())
beforeEach(() => page.platform.faults.clear())

/**
 * `fields` is spread last, so a test can override the default values as well as `isLock`, as the
 * locked face does further down.
 */
const item = (type: FormItemType, title: string, fields: object = {}) =>
  ({ ...client.createFormItem(type, title), isLock: false, ...fields }) as FormItem
const photo = (title: string, fields: object = {}) =>
  item('cnet', title, { cnets: [{ cnetId: '27' }], ...fields })
/**
 * Here `fields` go to the single input and not to the item, unlike in `item` and `photo`. The
 * title also serves as the input's id.
 */
const words = (title: string, fields: object = {}) =>
  item('description', title, {
    inputs: [{ id: title, title, tags: [], inputType: 0, userValue: '', ...fields }],
  })

interface FormProps {
  emptyIds?: string[]
  look?: FormLook
}

/**
 * Selects the whole store, so every change renders the form again with the new items. The same
 * list serves as the items to fill in and as the complete form.
 */
function Form(props: FormProps) {
  const { formNode, changeFormNode } = client.useRunForm(form => form)
  return (
    <client.AppForm data={formNode} completeFormNode={formNode} changeFormNode={changeFormNode} {...props} />
  )
}

/** Three faces in a row, as they lie on a group photo. */
function Faces() {
  const nodes = client.useRunForm(form => form.formNode)
  // The left edges rise from 10 to 210, so the order of the boxes is also the order from left to
  // right that the labels speak of.
  const boxes = [10, 110, 210].map(x => [x, 10, 50, 50])
  const layout = { boxes, scale: 1, origin: { left: 0, top: 0 }, container: { width: 300, height: 300 } }
  return <client.FaceInputs layout={layout} nodes={client.facesOf(nodes)} />
}

/** Pictures are not decoded here. */
function sendPicturesAsTheyAre() {
  // The event waits for a timeout because handlers may be attached after `src` is set. A plain
  // function is needed, as an arrow function would not get the image as `this`.
  vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLImageElement) {
    setTimeout(() => this.dispatchEvent(new Event('error')))
  })
}

function answerFileDialog(file: File) {
  // Holds for the next click on an input only, so it has to be called before each choice. `files`
  // is defined on the element itself and can't be redefined, so one element can be answered this
  // way only once.
  vi.spyOn(HTMLInputElement.prototype, 'click').mockImplementationOnce(function (this: HTMLInputElement) {
    Object.defineProperty(this, 'files', { value: [file] })
    this.dispatchEvent(new Event('change'))
  })
}

/**
 * Puts `items` into a new store and renders `View` inside the provider. `View` can be swapped for
 * `Faces`, which takes its nodes from the same store and ignores the props.
 */
async function show(items: FormItem[], props: FormProps = {}, View = Form) {
  const store = createStore<RunForm>()(set => ({
    formNode: client.deriveConsumeItems(items, { formVersion: 2 }),
    // Merges a change into the item with the same id, one level deep: a change that brings
    // `inputs` replaces the whole array, so the sender has to include the untouched ones.
    changeFormNode: change =>
      set(({ formNode }) => ({
        formNode: formNode.map(item => (item.id === change.id ? ({ ...item, ...change } as FormItem) : item)),
      })),
    inited: true,
    disableCNetUnmountHistoryUpdate: false,
  }))
  const { host } = await renderView(
    <client.AppFormProvider form={store} origin="detail">
      <View {...props} />
    </client.AppFormProvider>,
  )
  return {
    host,
    store,
    // Read from the store at each call, so it shows the state after the latest press and not the
    // one at the start.
    items: () => store.getState().formNode,
    titles: () => [...host.querySelectorAll('h2')].map(title => title.textContent),
    // The text has to match exactly. A name that no button has presses nothing and throws nothing,
    // so the mistake only shows in a later expectation.
    press: (name: string) =>
      act(async () =>
        [...host.querySelectorAll('button')].find(({ textContent }) => textContent === name)?.click(),
      ),
  }
}

test('shows photos before videos, then words, then the shape, and nothing that fills itself', async () => {
  const first = photo('Photo')
  const form = await show([
    item('size', 'Shape'),
    words('Words'),
    item('video', 'Video'),
    first,
    photo('Same photo', { refIds: [first.id] }),
  ])
  // The items were given in almost the opposite order. "Same photo" names the first one in
  // `refIds`, and so it gets no place of its own.
  expect(form.titles()).toEqual(['Photo', 'Video', 'Words', 'Shape'])
})

describe('in a wide window', () => {
  test('shows films and photos first, each in the order of the form', async () => {
    // The film comes last here and is still expected first, while "One" and "Two" have to keep
    // their order.
    const items = [item('size', 'Shape'), words('Words'), photo('One'), photo('Two'), item('video', 'Film')]
    const form = await show(items, { look: 'wide' })
    expect(form.titles()).toEqual(['Film', 'One', 'Two', 'Words', 'Shape'])
  })

  test.each([
    ['a choice', 3],
    ['a text with ideas', 0],
  ])('a short form asks for two things, one of them %s, and keeps the rest', async (_, inputType) => {
    // "c" already has an answer although it won't be shown, which reveals whether an answer to "a"
    // wipes out its neighbours.
    const inputs = ['a', 'b', 'c'].map(id => ({
      ...{ id, title: id, tags: ['red', 'blue'], inputType },
      userValue: id === 'c' ? 'red' : '',
    }))
    const form = await show([photo('Photo'), item('description', '', { inputs }), item('size', 'Shape')], {
      look: 'short',
    })
    // The photo takes one of the two places and "a" the other. The shape is left out of a short
    // form altogether.
    expect(form.titles()).toEqual(['Photo', 'a'])
    await form.press('red')
    // With type 0, "red" can be pressed because a short form lays out the ideas of a text once
    // there are two or more. "b" and "c" keep '' and 'red'.
    expect(form.items()[1]).toMatchObject({ inputs: ['red', '', 'red'].map(userValue => ({ userValue })) })
  })

  test('a photo can be dropped on its place, and the result takes its shape; others are refused', async () => {
    client.imageHistoryStore.setState({ data: [], hasHistory: false })
    // The picture claims to be 1600 by 900, which is 16:9, so the best match for its shape is the
    // very one that the form below withholds.
    vi.spyOn(HTMLImageElement.prototype, 'naturalWidth', 'get').mockReturnValue(1600)
    vi.spyOn(HTMLImageElement.prototype, 'naturalHeight', 'get').mockReturnValue(900)
    vi.spyOn(HTMLImageElement.prototype, 'src', 'set').mockImplementation(function (this: HTMLImageElement) {
      setTimeout(() => this.dispatchEvent(new Event('load')))
    })
    // Bit n of `chooseSize` withholds the size with id n: 0b1000000 is bit 6, and 6 is the id of
    // 16:9.
    const form = await show([photo('Photo'), item('size', 'Shape', { sizeId: '1', chooseSize: 0b1000000 })], {
      look: 'wide',
    })
    const place = form.host.querySelector('section button')
    const drop = (file: File) =>
      act(async () => {
        // A plain event with `dataTransfer` assigned to it stands in for a drag. It has to bubble
        // to reach React's listener at the root.
        const event = new Event('drop', { bubbles: true, cancelable: true })
        place?.dispatchEvent(Object.assign(event, { dataTransfer: { types: ['Files'], files: [file] } }))
      })
    // The refused file goes first, so the items expected at the end can only come from the second
    // drop.
    await drop(new File(['GIF89a'], 'a.gif', { type: 'image/gif' }))
    expect(client.useToastStore.getState().notices.at(-1)?.content).toBe(english.Build_Image_Format_Toast)
    await drop(new File([PIXEL, 'dropped'], 'me.png', { type: 'image/png' }))
    // 16:9 is not offered.
    const filled = [{ imgData: expect.stringMatching(/./) }, { sizeId: '5' }]
    await vi.waitFor(() => expect(form.items()).toMatchObject(filled), 5000)
  })
})

describe('answers', () => {
  test.each([
    { inputType: 3, presses: ['red', 'blue'], answer: 'blue' },
    { inputType: 1, presses: ['red', 'blue'], answer: 'red,blue' },
    { inputType: 1, presses: ['red', 'blue', 'red'], answer: 'blue' },
    { inputType: 0, presses: ['blue'], answer: 'blue' },
  ])('$inputType: $presses gives "$answer"', async ({ inputType, presses, answer }) => {
    const form = await show([words('Colour', { inputType, tags: ['red', 'blue'] })])
    // Each press is awaited, so the next one starts from the answer that the last one left. With
    // type 1, red, blue, red gives "red", "red,blue" and then "blue".
    for (const name of presses) await form.press(name)
    expect(form.items()).toMatchObject([{ inputs: [{ userValue: answer }] }])
  })

  test("what a film's older form leaves open is a choice", async () => {
    const inputs = [
      { id: '1', title: 'Move', tags: ['up', 'down'] },
      { id: '2', title: 'Nothing to choose', tags: [] },
    ]
    // Neither input has an `inputType`, so the form's default for this kind decides. The second
    // has no tags and shows no title, yet it has to stay in the stored item, which is what the
    // empty object in the last expectation checks.
    const form = await show(client.parseForm(JSON.stringify([{ type: 'videoGen', inputs }])))
    expect(form.titles()).toEqual(['Move'])
    await form.press('down')
    expect(form.items()).toMatchObject([{ inputs: [{ userValue: 'down' }, {}] }])
  })

  // Both looks show 3:4 as pressed. The difference is in the store: the phone keeps id 1 until a
  // press, the others write id 2 straight away.
  test.each([
    ['phone', 'only when the user picks', '1'],
    ['wide', 'at once', '2'],
  ] as const)('a shape that is not offered gives way to the first one: %s, %s', async (look, _, sizeId) => {
    // 0b10 is bit 1, so the chosen size, id 1, is the one withheld.
    const form = await show([item('size', 'Shape', { sizeId: '1', chooseSize: 0b10 })], { look })
    expect(form.host.querySelector('[aria-pressed=true]')?.textContent).toBe('3:4')
    expect(form.items()).toMatchObject([{ sizeId }])
    await form.press('16:9')
    expect(form.items()).toMatchObject([{ sizeId: '6' }])
  })
})

test('word art is typed by whoever can neither see nor touch the drawing', async () => {
  const form = await show([item('wordArt', 'Your word', { text: 'sun' })])
  const button = form.host.querySelector<HTMLElement>('[aria-label="Your word: sun"]')
  await act(async () => button?.click())
  const field = form.host.querySelector('textarea')
  // The value is set without an input event, so the new word can only be taken from the field when
  // it loses focus.
  await act(async () => {
    if (field) field.value = 'moon'
    field?.blur()
  })
  // Focus has to return to the drawing, which by then is named after the new word.
  expect(document.activeElement?.getAttribute('aria-label')).toBe('Your word: moon')
})

test.each(['phone', 'wide'] as const)(
  'an input that a run found empty is marked until an idea below it is pressed: %s',
  async look => {
    const colour = words('Colour', { tags: ['red'] })
    // `emptyIds` still names the item after the press, so the mark has to go because the item now
    // has an answer.
    const form = await show([colour], { emptyIds: [colour.id], look })
    expect(form.host.querySelector('[role=alert]')?.textContent).toBe(english.AppDetails_Form_Missing_Tips)
    await form.press('red')
    expect(form.host.querySelector('[role=alert]')).toBeNull()
  },
)

describe('a photo input', () => {
  const recent = [
    { id: '2', filename: 'new.jpg', path: 'assets/' },
    { id: '1', filename: 'old.jpg', path: 'assets/' },
  ]
  // The update is silenced so that nothing replaces the pictures set here. They stand newest
  // first.
  beforeEach(() => {
    vi.spyOn(client.imageHistoryStore.getState(), 'updateImageHistory').mockResolvedValue(undefined)
    client.imageHistoryStore.setState({ data: recent, hasHistory: true, hasMore: false })
  })

  test('takes the newest recent picture, and keeps one that it has', async () => {
    const form = await show([photo('Empty'), photo('Filled', { imgData: 'mine.jpg', path: 'assets/' })])
    expect(form.items()).toMatchObject([
      { imgData: 'new.jpg', dummyNode: { recentSelected: true } },
      { imgData: 'mine.jpg', dummyNode: { imageData: 'mine.jpg', recentSelected: false } },
    ])
  })

  test('that took the same one as others is asked about before the run, once', async () => {
    const { confirmRepeatedPhoto } = await import('./images/confirmRepeatedPhoto')
    const run = vi.fn()
    const form = await show([photo('Kitchen'), photo('Pet')])
    // Both photos took new.jpg, so the call ends with a dialog open and `run` not yet called.
    await act(() => confirmRepeatedPhoto(form.store.getState(), run))
    const answer = [...document.querySelectorAll<HTMLElement>('dialog button')].at(-1)
    expect([answer?.textContent, run.mock.calls.length]).toEqual([
      english.AppDetail_SamePhoto_Create_Button,
      0,
    ])
    await act(async () => answer?.click())
    // The second call has to run without asking: one run from the dialog's button and one from
    // here make two.
    await act(() => confirmRepeatedPhoto(form.store.getState(), run))
    expect(run).toHaveBeenCalledTimes(2)
  })

  test('of a face asks for the next face that has none, also when two photos were on their way', async () => {
    // Without recent pictures the faces start empty instead of taking the newest one.
    client.imageHistoryStore.setState({ data: [], hasHistory: false })
    sendPicturesAsTheyAre()
    const faces = ['Ann', 'Bea', 'Cem'].map((name, position) => photo(name, { position }))
    const form = await show(faces, {}, Faces)
    const slots = [...form.host.querySelectorAll('button')]
    // The second photo is chosen without waiting for the first to arrive, so each upload has to
    // find its own face whichever ends first.
    for (const place of [0, 1]) {
      answerFileDialog(new File([PIXEL, String(place)], 'face.png', { type: 'image/png' }))
      await act(async () => slots[place].click())
    }
    const filled = { imgData: expect.stringMatching(/./), isUploading: false }
    await vi.waitFor(() => expect(form.items()).toMatchObject([filled, filled, { imgData: '' }]), 5000)
    // The cell still showing has to belong to the third face, the only one without a photo.
    const cells = [...form.host.querySelectorAll<HTMLElement>('[data-direction]')]
    await vi.waitFor(() => expect(cells.map(({ hidden }) => hidden)).toEqual([true, true, false]))
  })

  test('of a face says which face it is, and what about its photo', async () => {
    client.imageHistoryStore.setState({ data: [], hasHistory: false })
    // The three faces are an empty one, a filled one and a locked one, one for each wording of the
    // label.
    const faces = [{}, { imgData: 'bea.jpg' }, { isLock: true }].map((fields, position) =>
      photo(`${position}`, { position, ...fields }),
    )
    const form = await show(faces, {}, Faces)
    expect([...form.host.querySelectorAll('button')].map(slot => slot.getAttribute('aria-label'))).toEqual([
      'Face 1 of 3, from the left: Choose a photo for this face',
      'Face 2 of 3, from the left: Photo chosen',
      'Face 3 of 3, from the left: Stays as it is',
    ])
  })

  test('sends a chosen photo again after a lost connection, and says what is wrong with others', async () => {
    client.imageHistoryStore.setState({ data: [], hasHistory: false })
    sendPicturesAsTheyAre()
    const form = await show([photo('Photo')])
    const choose = async (file: File) => {
      answerFileDialog(file)
      await form.press(english.PostDetails_Upload_Button)
    }
    const readToast = () => client.useToastStore.getState().notices.at(-1)?.content

    await choose(new File(['GIF89a'], 'a.gif', { type: 'image/gif' }))
    expect(readToast()).toBe(english.Build_Image_Format_Toast)

    // The fault is ordered only now, after the refused file, so that it meets the upload of the
    // second one.
    page.platform.faults.order({ path: 'upload/check', isSilent: true })
    await choose(new File([PIXEL], 'me.png', { type: 'image/png' }))
    expect(form.items()).toMatchObject([{ isUploading: true }])
    await vi.waitFor(() => expect(form.host.textContent).toContain(english.Chatbot_Message_Try_Again), 8000)
    expect(form.items()).toMatchObject([{ isUploading: false, imgData: '' }])

    // No file dialog is answered here, so the photo that was chosen before has to be sent again.
    await form.press(english.Chatbot_Message_Try_Again)
    await vi.waitFor(
      () => expect(form.items()).toMatchObject([{ isUploading: false, imgData: expect.stringMatching(/./) }]),
      5000,
    )
  }, 20_000)
})
