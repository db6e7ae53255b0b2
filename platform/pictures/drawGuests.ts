/*
 * Turns a request with its photos into one finished picture, by one of three ways that are tried
 * in order. With swaps and faces noted in the first input, new guests take places in that group;
 * otherwise, with swaps, the photos may be joined; failing both, a setting found from the words
 * draws the scene. On this last way each photo is opened, lit, reworked by the setting, prepared
 * for the medium and invited, in that order. All ways share one store of looks, so no file is
 * looked at twice.
 */
import sharp from 'sharp'
import { cropPhoto } from '../sight/cropPhoto'
import type { Photo } from '../sight/Seen'
import { type DrawnScene, drawScene } from './drawScene'
import type { Eyes } from './guests/Eyes'
import { evenLight } from './guests/evenLight'
import { inviteGuest } from './guests/inviteGuest'
import { lightNaturally } from './guests/lightNaturally'
import { redrawPhoto } from './guests/redrawPhoto'
import { isOld, showByDay } from './guests/showByDay'
import { trustOutline } from './guests/trustOutline'
import { calmLamps } from './heads/calmLamps'
import { calmTeeth } from './heads/calmTeeth'
import { drawFeatures } from './heads/drawFeatures'
import { markBare } from './heads/markBare'
import { joinPhoto } from './joinPhoto'
import { chooseMedium } from './media/chooseMedium'
import { findMedium, type Medium } from './media/findMedium'
import { readNotes } from './notes'
import { findPrint, isAsPrinted, isDrawn, readyForPrint } from './prints/findPrint'
import type { PictureRequest } from './Sketch'
import { findGroup, joinGroup } from './settings/groups'
import { hasCompany, hasPart, hasRole, playRole } from './settings/playRole'
import { asTaken, findSetting } from './settings/settings'
import { readPrompt } from './words/reading/readPrompt'
import { openSymbols } from './words/symbols'

/**
 * The words come from the note of the first input; a joined photo goes back without them.
 */
export type Drawn = DrawnScene & { medium: Medium; words?: string }

/**
 * Measured on the longer side and inclusive: 560 by 400 is small, 561 by 400 is not.
 */
const SMALL_SIDE = 560
/** Sheets with texts show the photos as they are, and know themselves how. */
const PRINTED: ReturnType<typeof findSetting> = {
  words: /./,
  draw: () => undefined,
  medium: asTaken,
  staysThere: true,
}

/** In apps that people make, anybody may become a knight or ride a dragon. */
const ROLE: ReturnType<typeof findSetting> = { words: /./, draw: playRole, isColourful: true }

/** The scene that the words ask for, with the people, animals and things of the photos in it. */
export async function drawGuests(request: PictureRequest, eyes: Eyes): Promise<Drawn> {
  // Keyed by the array itself, not by its bytes. Promises are stored rather than results, so a
  // second call that comes while the first still runs waits for the same look; a failed look stays
  // stored too.
  const looks = new Map<Uint8Array, Promise<Photo>>()
  const lookAt = (file: Uint8Array) => {
    const look = looks.get(file) ?? eyes.lookAt(file)
    looks.set(file, look)
    return look
  }
  const { inputs = [], swaps = [], width, height } = request
  const isSmall = Math.max(width, height) <= SMALL_SIDE
  const notes = await Promise.all(inputs.map(readNotes))
  // What the photos show, they show themselves.
  const shown = notes.map(note => note?.words)
  // Parts drop out only when they equal a note's words exactly: "a cat; a hat" with a note "a cat"
  // leaves "a hat".
  const prompt = request.prompt
    .split('; ')
    .filter(part => !shown.includes(part))
    .join('; ')
  const open = async (file: Uint8Array, outline?: string) => {
    const seen = await lookAt(file)
    // The outline goes on at full size, before the photo is halved below.
    const photo = outline ? await trustOutline(seen, outline) : seen
    // Small pictures need no large photos.
    const { raster } = photo
    const whole = { x: 0, y: 0, width: raster.width, height: raster.height }
    return isSmall ? cropPhoto(photo, whole, raster.width >> 1, raster.height >> 1) : photo
  }
  const [group] = notes
  if (swaps.length && group?.faces) {
    const { width: across = width } = await sharp(inputs[0]).metadata()
    // Both directions are divided by the width, so 200 on a sheet 1000 wide becomes 0.2 even when
    // it measures height.
    const boxes = group.faces.map(box => box.map(side => side / across))
    // Boxes are compared as text, since two lists with equal numbers are not the same object. A
    // face that nobody takes gets -1; other numbers point into the guests, which must therefore
    // keep the order of the swaps.
    const taken = group.faces.map(box => swaps.findIndex(swap => `${swap.box}` === `${box}`))
    const kind = findGroup(group.words)
    const guests = []
    for (const { photo } of swaps) {
      const given = await open(photo, (await readNotes(photo))?.outline)
      const seen = await showByDay(given, eyes.colour)
      guests.push(await inviteGuest((await kind?.dress(seen, prompt.toLowerCase())) ?? seen))
    }
    const style = findMedium(chooseMedium(request))
    const medium = kind?.chooseMedium(style) ?? style
    const draw = joinGroup({ boxes, taken, words: group.words })
    return {
      ...(await drawScene({ ...request, prompt }, medium, { guests, draw })),
      // Paper is as light at its corners as elsewhere.
      medium: { ...medium, hasLens: false },
      words: group.words,
    }
  }
  // When joining yields nothing, the request goes on as an ordinary scene.
  const joined = swaps.length && inputs[0] ? await joinPhoto(inputs[0], swaps, request, lookAt) : undefined
  if (joined) {
    // A photo has the look of a photo already.
    const medium = { ...findMedium(chooseMedium(request)), hasLens: false }
    return { clean: joined.raster, seen: joined.seen, medium }
  }
  const isPrinted = request.print && findPrint(request.print)
  const reading = request.isFree ? readPrompt(prompt) : undefined
  const { raster: first, seen } = await lookAt(inputs[0])
  const { faces, figure } = seen
  if (reading) await openSymbols()
  const isWhole = request.controls?.[0]?.kind === 'whole'
  // Without faces, one spot covered by more than half is enough to count as a pet.
  const hasPet = !faces.length && !isWhole && figure.some(cover => cover > 0.5)
  // A print wins over the words. Roles need a free request: with faces a role suffices, or company
  // unless the first control is whole; without faces it takes a pet and a part.
  const setting: ReturnType<typeof findSetting> = isPrinted
    ? {
        ...PRINTED,
        isColourful: isDrawn(isPrinted),
        medium: (wish, style) => (isAsPrinted(isPrinted, wish, seen) ? 'asTaken' : asTaken(wish, style)),
        rework: (given, wish) => readyForPrint(given, isPrinted, wish),
      }
    : reading &&
        (faces.length ? hasRole(reading) || (!isWhole && hasCompany(reading)) : hasPet && hasPart(reading))
      ? ROLE
      : findSetting(reading ? `${prompt}, ${reading.english}` : prompt, isOld(first))
  const medium = findMedium(
    setting.medium?.(prompt, request.medium, { faces, figure }) ?? chooseMedium(request),
  )
  const photos = []
  for (const [index, file] of inputs.entries()) {
    const photo = await open(file, notes[index]?.outline)
    // The first photo follows the setting even without a face; later ones need a face, or they get
    // the ordinary light.
    const isColourful = setting.isColourful && (!index || photo.seen.faces.length > 0)
    const light = setting.staysThere ? evenLight : lightNaturally
    photos.push(setting.keepsLight ? photo : isColourful ? await showByDay(photo, eyes.colour) : light(photo))
  }
  // The setting sees all photos together here and may hand back another list; if it gives none,
  // the lit ones stay.
  const reworked =
    (await setting.rework?.(photos, prompt.toLowerCase(), eyes, { ...request, known: shown })) ?? photos
  const prepare = (photo: Photo) => {
    const bare = medium.paint || medium.redraw ? markBare(calmLamps(photo), medium.isFlat) : photo
    // Redrawing ends the preparation, so features and teeth are left alone even if the medium is
    // flat.
    if (medium.redraw) return redrawPhoto(bare, medium.redraw)
    const clear = medium.isFlat ? drawFeatures(bare) : bare
    // Brushes make fangs of single teeth, and so does the contrast of old film.
    return medium.paint || medium.isToned ? calmTeeth(clear, medium.teeth) : clear
  }
  const guests = await Promise.all(reworked.map(photo => inviteGuest(prepare(photo), medium.isFlat)))
  const scene = await drawScene({ ...request, prompt }, medium, { guests, draw: setting.draw })
  // What was made of somebody's own drawing goes on to other sheets, which must know its outline.
  return { ...scene, medium, words: shown[0] ?? (/the drawing/.test(prompt) ? '' : undefined) }
}
