/*
 * Posters are made on the canvas node of the workflow board and judged by their pixels. The tests
 * put nodes on the board, open the stage with openCanvas and work the tools through choose, write
 * and choosePicture, with at turning shares of the stage into points for the mouse. Screenshots
 * are compared with others of the same run, never with stored ones, while readInk looks at
 * pictures that a run has made. Most steps rely on the selection, focus and undo history that the
 * steps before them left, so their order matters.
 */
import { expect, type Locator, type Page, test } from '@playwright/test'
import { press } from '../press'
import { say } from '../say'
import { signIn } from '../signIn'
import { openPhone } from './openPhone'
import { tryAndPublish } from './tryAndPublish'

const PHOTO = 'web_offline/public/images/network_error.png'

/**
 * Without exact, a name would also match buttons that merely contain it.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const isSaved = (page: Page) => expect(page.getByText(say('Build_BuildPage_AutoSaved'))).toBeVisible()

async function openCanvas(page: Page): Promise<Locator> {
  // The press lands 40 pixels from the left and 60 from the top of the node, not in its middle,
  // where a click would go by default.
  await press(page.locator('.react-flow__node').filter({ hasText: say('Workflow_NodeName_Canvas') }), {
    position: { x: 40, y: 60 },
  })
  const stage = page.locator('#canvasContainer')
  await expect(stage.locator('canvas').first()).toBeVisible()
  return stage
}

/** What the tools offer opens under the pointer. */
async function choose(page: Page, tool: string, choice: string) {
  // The choices exist only while the pointer is over the tool, and they are looked for in the
  // whole page, since their card need not lie inside the tool.
  await button(page, tool).first().hover()
  await page.locator('[data-placement]').getByRole('button', { name: choice, exact: true }).click()
}

/** Both are of one size. */
async function choosePicture(page: Page, tool: Locator, name: 'face' | 'pose') {
  // The listener stands before the press that opens the file dialog, because the event is not
  // repeated for those who come late.
  const chooser = page.waitForEvent('filechooser')
  await tool.hover()
  await press(
    page.locator('[data-placement]').getByRole('button', { name: say('Workflow_NodeDetail_Image_Local') }),
  )
  // The path is relative to the directory that the tests are started from.
  await (await chooser).setFiles(`src/features/editors/parts/controls/pictures/${name}.webp`)
}

/** How something looks once all of it is drawn, and no card lies over it that the pointer has opened. */
async function shoot(place: Locator): Promise<Buffer> {
  const page = place.page()
  // The pointer goes to the corner of the page so that cards opened by hovering can close. The
  // next line waits until none is left.
  await page.mouse.move(1, 1)
  await expect(page.locator('[data-placement]')).toHaveCount(0)
  let last = await place.screenshot()
  // Each try compares a new picture with that of the try before, and toPass repeats this until two
  // in a row are the same byte for byte. One picture alone could show a half-drawn stage.
  await expect(async () => {
    const before = last
    last = await place.screenshot()
    expect(last.equals(before)).toBe(true)
  }).toPass()
  return last
}

/** Where this share of the stage lies, from its upper left corner. */
async function at(stage: Locator, x: number, y: number): Promise<[number, number]> {
  const box = await stage.boundingBox()
  // The box is null when the stage is not visible. Failing here says so more clearly than a click
  // at a wrong point would.
  if (!box) throw new Error('There is no stage')
  // A stage that begins at x = 100 and is 800 wide gives 100 + 800 * 0.5 = 500 for the share 0.5.
  return [box.x + box.width * x, box.y + box.height * y]
}

/**
 * Adds a plain text, fills it with the words and drags it from the middle of the stage to the
 * given height, a share between 0 and 1. The drag also clears the middle for the next call, whose
 * double click there must hit its own text and not an earlier one. With isAtOnce the typing starts
 * without that double click, straight from the focused stage.
 */
async function write(page: Page, stage: Locator, words: string, height: number, isAtOnce = false) {
  await choose(page, say('TextStyle_Title'), say('Workflow_NodeDetail_Text_PlainText'))
  await expect(button(page, say('Workflow_NodeDetail_Canvas_Tips_Typography'))).toBeVisible()
  if (isAtOnce) await expect(stage.getByRole('application')).toBeFocused()
  else {
    await page.mouse.dblclick(...(await at(stage, 0.5, 0.5)))
    await expect(stage.getByRole('textbox')).toBeFocused()
  }
  await page.keyboard.type(words)
  // The field has to hold the whole text before Escape closes it, or the last letters could be
  // missing.
  await expect(stage.getByRole('textbox')).toHaveValue(words)
  await page.keyboard.press('Escape')
  await expect(stage.getByRole('textbox')).toHaveCount(0)
  await page.mouse.move(...(await at(stage, 0.5, 0.5)))
  await page.mouse.down()
  // With a height of 0.3 the text goes from half to three tenths of the way down, and slightly to
  // the right. The steps send moves in between, as a hand would, instead of one jump.
  await page.mouse.move(...(await at(stage, 0.52, height)), { steps: 4 })
  await page.mouse.up()
}

// A fixed size for the pages of these tests keeps the shares of the stage at the same points from
// run to run.
test.use({ viewport: { width: 1440, height: 900 } })

test('a poster is made by hand, comes back after a reload, and is a template for others', async ({
  page,
}) => {
  await signIn(page, { like: 'editor', runs: 3 })
  await page.goto('/build-flow')
  await press(button(page, say('Workflow_NodeName_Canvas')))
  await press(button(page, say('Workflow_NodeName_TextInput')))
  let stage = await openCanvas(page)

  // Latin, Arabic and Thai letters cover both writing directions and marks set above letters. Each
  // text gets its own height, so none hides another.
  await write(page, stage, 'Open daily', 0.3, true)
  await write(page, stage, 'مفتوح يوميا', 0.7)
  await write(page, stage, 'เปิดทุกวัน', 0.8)
  await choose(
    page,
    say('Workflow_NodeDetail_Canvas_Tips_AddShape'),
    say('Workflow_NodeDetail_Canvas_Shape_Star'),
  )
  await expect(stage.getByRole('application')).toBeFocused()
  await press(button(page, say('Workflow_NodeDetail_Canvas_Tips_ShapeColor')))
  // Counted from zero, this is the eighth button of the dialog.
  await press(page.getByRole('dialog').getByRole('button').nth(7))
  // The next tool opens at once, although another one's card lies over the page.
  const outline = button(page, say('Workflow_NodeDetail_Canvas_Tips_ShapeBorder'))
  const place = await outline.boundingBox()
  // The mouse is used directly because a click on the locator would first wait until nothing
  // covers the button, and the card that lies over the page is what this step is about. The point
  // is 8 pixels inside the button's corner.
  await page.mouse.click((place?.x ?? 0) + 8, (place?.y ?? 0) + 8)
  await expect(
    page.getByRole('dialog', { name: say('Workflow_NodeDetail_Canvas_Tips_ShapeBorder') }),
  ).toBeVisible()
  await page.keyboard.press('Escape')
  // This text takes its words from the input node instead of holding its own, which is why a line
  // appears on the board.
  await choose(page, say('TextStyle_Title'), `${say('Workflow_NodeName_TextInput')}1`)
  await expect(page.locator('.react-flow__edge')).toHaveCount(1)

  // One gesture is one step, and a line leaves and returns with what it leads to.
  await page.keyboard.press('Control+z')
  await expect(page.locator('.react-flow__edge')).toHaveCount(0)
  await page.keyboard.press('Control+Shift+z')
  await expect(page.locator('.react-flow__edge')).toHaveCount(1)
  // Also when it was cut on the board.
  await page.locator('.react-flow__edge').hover({ force: true })
  await press(page.getByRole('button', { name: new RegExp(`^${say('Workflow_Flow_Disconnect_Action')}`) }))
  await expect(page.locator('.react-flow__edge')).toHaveCount(0)
  await press(button(page, say('Workflow_NodeDetail_Canvas_Tips_Undo')))
  await expect(page.locator('.react-flow__edge')).toHaveCount(1)

  // A click close to the corner, away from the texts, takes the selection off, so that its handles
  // are not part of the picture that is compared after the reload.
  await page.mouse.click(...(await at(stage, 0.01, 0.01)))
  // The reload below must find the finished poster on the server, so saving has to be over first.
  await isSaved(page)
  const drawn = await stage.screenshot()
  await press(button(page, say('Workflow_Templates_Publish_Action')))
  await expect(page.getByText(say('Business_PublishSuccess_Toast'))).toBeVisible()
  await page.reload()
  // A reload closes the canvas, so it is opened again before the stage can be compared with the
  // picture taken earlier.
  stage = await openCanvas(page)
  await expect(async () => expect((await stage.screenshot()).equals(drawn)).toBe(true)).toPass()

  const empty = page.getByText(say('Workflow_Templates_Canvas_Empty'))
  // Pressing on the locator focuses the stage first. The plain keyboard presses that follow go to
  // whatever has the focus.
  await stage.getByRole('application').press('Control+a')
  await page.keyboard.press('Delete')
  await expect(empty).toBeVisible()
  await page.keyboard.press('Control+z')
  await expect(empty).toHaveCount(0)

  // Without a pointer, too. However long a key is held, it is one step.
  const undo = button(page, say('Workflow_NodeDetail_Canvas_Tips_Undo'))
  await stage.getByRole('application').press('ArrowUp')
  // The loop runs once for each letter of the word, so the key goes down four times with no
  // release in between, which the browser sees as a held key repeating.
  for (const _ of 'held') await page.keyboard.down('ArrowUp')
  await page.keyboard.up('ArrowUp')
  await expect(undo).toBeEnabled()
  await page.keyboard.press('Control+z')
  // One undo has emptied the history, so the tap and the held key before it counted as a single
  // step. With more steps the button would still be enabled.
  await expect(undo).toBeDisabled()
  // Each of these combinations must leave exactly one step, and its undo brings the history back
  // to empty before the next one starts.
  for (const handle of ['Alt+ArrowLeft', 'Alt+PageUp']) {
    await page.keyboard.press(handle)
    await expect(undo).toBeEnabled()
    await page.keyboard.press('Control+z')
    await expect(undo).toBeDisabled()
  }

  await choosePicture(page, button(page, say('FormV2_Image_Name')).first(), 'face')
  const source = page.getByRole('button', {
    name: new RegExp(`^${say('Workflow_NodeDetail_Canvas_Source')}:`),
  })
  await expect(source).toBeVisible()
  // The first picture has to be saved before the wait for a PATCH begins below. Otherwise its own
  // late request could be taken for that of the second picture.
  await isSaved(page)
  const before = await shoot(stage)
  const isKept = page.waitForResponse(response => response.request().method() === 'PATCH')
  // Pressing the source swaps the picture in place. As both files are of one size, the difference
  // in the screenshots comes from what they show and not from a new shape.
  await choosePicture(page, source, 'pose')
  await isKept
  expect((await stage.screenshot()).equals(before)).toBe(false)
  await press(undo)
  // Undo must bring back the first picture to the last pixel. The stage may need a moment to draw
  // it, hence the repeated look.
  await expect(async () => expect((await stage.screenshot()).equals(before)).toBe(true)).toPass()

  await page.goto('/build-flow')
  await press(button(page, say('Workflow_NodeName_Canvas')))
  stage = await openCanvas(page)
  // The empty stage is kept as a picture, against which the last check can tell that the template
  // has arrived.
  const bare = await shoot(stage)
  await press(button(page, say('Workflow_Templates')))
  const card = page.getByRole('dialog').getByRole('article').first()
  await expect(card).toContainText(say('Workflow_NodeName_Canvas'))
  await card.hover()
  await press(card.getByRole('button').first())
  await expect(page.getByRole('dialog')).toHaveCount(0)
  // Taking a template is a step in the history like an edit, so it can be undone.
  await expect(button(page, say('Workflow_NodeDetail_Canvas_Tips_Undo'))).toBeEnabled()
  await expect(async () => expect((await stage.screenshot()).equals(bare)).toBe(false)).toPass()
})

/** How much of a picture is written on, and its size. */
const readInk = (picture: Locator) =>
  picture.evaluate(async (image: HTMLImageElement) => {
    // The file itself is fetched and decoded, so the size is that of the picture and not the size
    // at which the page shows it. Drawing from a blob also keeps the canvas readable where an
    // image from another origin would lock it.
    const bitmap = await createImageBitmap(await (await fetch(image.src)).blob())
    const { width, height } = bitmap
    const context = new OffscreenCanvas(width, height).getContext('2d')
    context?.drawImage(bitmap, 0, 0)
    const pixels = context?.getImageData(0, 0, width, height).data ?? []
    return {
      ratio: width / height,
      ink: pixels.filter((value, index) => index % 4 === 0 && value < 90).length,
    }
  })

test('a run gives the canvas with the words that somebody has filled in', async ({ page }) => {
  await signIn(page, { like: 'plus', runs: 3 })
  await page.goto('/build-flow')
  await press(button(page, say('Workflow_NodeName_Canvas')))
  await press(button(page, say('Workflow_NodeName_TextInput')))
  const stage = await openCanvas(page)
  // The text is bound to the input node, so what is filled in before the run has to show up in the
  // picture.
  await choose(page, say('TextStyle_Title'), `${say('Workflow_NodeName_TextInput')}1`)
  await page.mouse.click(...(await at(stage, 0.01, 0.01)))
  // The name of the button contains the current size, so this press also depends on a new canvas
  // starting as 1:1.
  await press(button(page, `${say('Workflow_NodeDetail_Canvas_Tips_Size')}: 1:1`))
  await press(page.getByRole('menuitem', { name: '2:1' }))
  await press(button(page, say('Workflow_Flow_Node_MarkFinal')))
  await press(button(page, say('Common_Close_Action')).last())

  await page.getByRole('textbox').last().fill('Hello')
  await press(page.getByRole('button', { name: say('Build_BuildPage_TryYourApp_Action') }))
  const node = page.locator('.react-flow__node').filter({ hasText: say('Workflow_NodeName_Canvas') })
  const picture = node.locator('img').last()
  await expect(picture).toBeVisible()
  // The picture is read anew on each try, since an image may be there before the result with the
  // words in it has come.
  await expect(async () => {
    const { ratio, ink } = await readInk(picture)
    // 1024 / 576 is about 1.78, and one digit allows a difference of less than 0.05. A picture
    // that had stayed square, with a ratio of 1, would fail.
    expect(ratio).toBeCloseTo(1024 / 576, 1)
    expect(ink).toBeGreaterThan(100)
  }).toPass({ timeout: 60_000 })
})

test('a poster of two photos and a name is published, and made on a phone', async ({
  page,
  browser,
  baseURL,
}) => {
  await signIn(page, { like: 'plus' })
  await page.goto('/build-flow')
  const photo = say('Workflow_NodeName_ImageInput')
  const name = say('Workflow_NodeName_TextInput')
  // The photo input is put on the board twice, and the two are told apart below by the numbers 1
  // and 2 after their name.
  for (const node of [photo, photo, name, say('Workflow_NodeName_Canvas')]) await press(button(page, node))
  const stage = await openCanvas(page)
  for (const source of [`${photo}1`, `${photo}2`]) {
    await choose(page, say('FormV2_Image_Name'), source)
    await page.mouse.click(...(await at(stage, 0.01, 0.01)))
  }
  // What another node gives has a size of its own, and one pull at its corner is one step.
  const [x, y] = await at(stage, 0.5, 0.5)
  // Half the side of the picture in page pixels, which is the way from its middle to its corner.
  // The formula equals 150 * (width - 32) / 1024, so a stage 1056 pixels wide gives 150 and one
  // 544 wide gives 75.
  const half = 150 * (((await stage.boundingBox())?.width ?? 0) / 1024 - 1 / 32)
  await page.mouse.click(x, y)
  await page.mouse.move(x + half, y + half)
  await page.mouse.down()
  await page.mouse.move(...(await at(stage, 0.6, 0.6)), { steps: 4 })
  await page.mouse.up()
  // A single undo must take back the pull and nothing more. Were it to remove a photo as well, the
  // count of three lines below would not be reached.
  await page.keyboard.press('Control+z')
  await choose(page, say('TextStyle_Title'), `${name}1`)
  await expect(page.locator('.react-flow__edge')).toHaveCount(3)
  await press(button(page, say('Workflow_Flow_Node_MarkFinal')))
  await press(button(page, say('Common_Close_Action')).last())
  const preview = page.getByRole('region', { name: say('Build_BuildPage_PreviewApp_Title') })
  // The form wants its inputs before the app can be tried. The phone fills in another name later,
  // so its run does not repeat this one.
  await fillIn(preview, 'Ana')
  const path = await tryAndPublish(page, 'Two on a Poster')

  const { phone } = await openPhone(browser, baseURL)
  await phone.goto(path)
  await fillIn(phone.getByRole('main').last(), 'Bo')
  await press(phone.getByRole('button', { name: say('Creator_Create_Action') }).last())
  await expect(phone.getByRole('button', { name: say('Business_Download_Action') })).toBeVisible()
  expect(
    (await readInk(phone.getByRole('main').getByRole('img', { name: 'Two on a Poster' }).last())).ink,
  ).toBeGreaterThan(100)
  await phone.close()
})

/** Two photos and a name, as the form of an app asks for them. */
async function fillIn(form: Locator, name: string) {
  const page = form.page()
  const upload = form.getByRole('button', { name: say('PostDetails_Upload_Button'), exact: true })
  // The form starts with two upload buttons, and each photo removes one: one is left after the
  // first round and none after the second.
  for (const left of [1, 0]) {
    // The handler is set before the press and serves a single file dialog, so each round sets its
    // own.
    page.once('filechooser', files => void files.setFiles(PHOTO))
    // The second place may take the newest photo by itself, also in the moment of the press.
    const pressed = upload.first().click({ timeout: 20_000 })
    // Whichever comes first lets the round go on, the finished click or the missing button.
    // Waiting for the click alone could take the full 20 seconds and fail if the button went away
    // by itself.
    await Promise.race([pressed, expect(upload).toHaveCount(left)])
    pressed.catch(() => {})
    // When the click was the faster of the two, the photo may not be in its place yet, so the
    // count is awaited here as well.
    await expect(upload).toHaveCount(left)
  }
  await form.getByRole('textbox').fill(name)
  // Nothing runs while a photo is on its way.
  await expect(form.locator('[aria-busy=true]')).toHaveCount(0)
}
