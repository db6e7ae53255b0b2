import { createHash, randomUUID } from 'node:crypto'
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises'
import { basename, join } from 'node:path'
import sharp from 'sharp'
import { CANVAS_SIZES } from '#/domain/canvases/model/canvasSizes'
import type { Path } from '#/foundation/api/records/common'
import type { Sheet } from '../canvases/drawSheet'
import { readTemplate } from '../canvases/readTemplate'
import { chooseClip, lengthOf } from '../clips/chooseClip'
import { drawPicture } from '../pictures/drawPicture'
import { keepOutline } from '../pictures/keepOutline'
import { readNotes } from '../pictures/notes'
import { PictureMemory } from '../pictures/PictureMemory'
import { type Process, processPicture } from '../pictures/processPicture'
import { readRendition, renderPicture } from '../pictures/renderPicture'
import type { Sketch } from '../pictures/Sketch'
import { playTune, TUNES } from '../runs/playTune'
import { askSight, countFailedLooks, isSightAwake } from '../sight/askSight'
import type { StoredContent, World } from './World'

const CACHE_FOLDER = join(import.meta.dirname, '../../.cache/pictures')
const DRAWING_FOLDERS = ['canvases', 'clips', 'pictures', 'sight'].map(name =>
  join(import.meta.dirname, '..', name),
)
const TUNE_FOLDER = join(import.meta.dirname, '../clips/tunes')
const MAX_LINKS = 5
/** The seed of a film with nobody in it. */
const STAND_IN = 5401
/** Made while nobody could look at photos: shown for a while, then made anew. */
const MAKESHIFT = 'makeshift-'
const MAKESHIFT_MS = 60_000

type ServedFile = { path: string; type: string; isMakeshift?: boolean }

type Film = Extract<StoredContent, { kind: 'clip' | 'clipCover' | 'film' | 'joined' }>
type Processed = Extract<StoredContent, { kind: 'processed' }>

/**
 * The static network. Pictures are drawn when they are first asked for and kept as finished files; sizes, formats
 * and watermarks in an address are made from them.
 */
export class Files {
  private readonly drawingVersion: string
  private readonly drawn: PictureMemory
  private readonly running = new Map<string, Promise<string>>()
  private makeshiftUses = 0

  constructor(
    private readonly world: World,
    private readonly uploadFolder: string,
    /** Who is in a given photo stays out of what is drawn and filmed after it: that takes a tenth of the time. */
    private readonly isSimple = false,
  ) {
    this.drawingVersion = readDrawingVersion() + (isSimple ? 'simple' : '')
    this.drawn = new PictureMemory(
      join(CACHE_FOLDER, `drawn-${this.drawingVersion.slice(0, 16)}${isSimple ? '-simple' : ''}.jsonl`),
    )
  }

  find(path: Path): StoredContent | undefined {
    let content = this.read(path)
    for (let links = 0; content?.kind === 'link' && links < MAX_LINKS; links++)
      content = this.read(content.to)
    return content
  }

  place(path: Path, content: StoredContent) {
    this.world.files[path] = content
  }

  async keepUpload(path: Path, bytes: Buffer, type: string) {
    const name = randomUUID()
    const notes = type.startsWith('image/') ? await this.drawn.recall(bytes) : undefined
    const content = notes
      ? await sharp(bytes)
          .withExif({ IFD0: { ImageDescription: notes } })
          .toBuffer()
      : bytes
    await mkdir(this.uploadFolder, { recursive: true })
    await writeFile(join(this.uploadFolder, name), content)
    const size = type.startsWith('image/') ? await measurePhoto(content) : undefined
    this.place(path, { kind: 'upload', name, type, ...size })
  }

  /** Looks at a photo before anybody asks what it shows: then the answer is there at once. */
  async lookAhead(path: Path) {
    const picture = await this.readPicture(path)
    if (picture) await askSight('seeFaces', picture)
  }

  /** The faces in a picture from left to right, as boxes of its pixels; nothing if nobody can look here. */
  async findFaces(path: Path): Promise<number[][] | undefined> {
    const picture = await this.readPicture(path)
    const drawn = picture && (await readNotes(picture))?.faces
    if (drawn) return drawn
    const seen = picture && (await askSight('seeFaces', picture))
    if (!seen) return undefined
    const { width } = await this.measure(path)
    const scale = width / seen.width
    return seen.faces
      .toSorted((a, b) => a.box.x - b.box.x)
      .map(({ box }) => [box.x, box.y, box.width, box.height].map(side => Math.round(side * scale)))
  }

  /** The food or drink in a photo, in one English word. */
  async findFood(path: Path): Promise<string | undefined> {
    const picture = await this.readPicture(path)
    return picture && askSight('seeFood', picture)
  }

  private async findLargestFace(path: Path): Promise<number[] | undefined> {
    const faces = await this.findFaces(path)
    return faces?.toSorted((a, b) => b[2] * b[3] - a[2] * a[3]).at(0)
  }

  /** The file behind an address, in the size and format that the query asks for. */
  async open(path: Path, query = ''): Promise<ServedFile | undefined> {
    const stored = this.find(path)
    if (!stored) return undefined
    const content = this.reduce(stored, query)
    const original = markMakeshift(await this.materialise(content))
    // Drawings keep their letters, and fit every size.
    const isPicture = original.type.startsWith('image/') && original.type !== 'image/svg+xml'
    const rendition = isPicture && readRendition(query, original.type)
    if (!rendition) return original
    const { format } = rendition
    const recipe = { from: original.path, ...rendition }
    const file = await this.make(recipe, format, () => renderPicture(original.path, rendition))
    return { ...original, path: file, type: format === 'jpg' ? 'image/jpeg' : `image/${format}` }
  }

  /** A thumbnail is drawn at half the size, in a quarter of the time, unless the whole picture is there already. */
  private reduce(content: StoredContent, query: string): StoredContent {
    if (content.kind !== 'picture') return content
    const { sketch } = content
    const width = Math.round(sketch.width / 2)
    const asked = readRendition(query, 'image/jpeg')
    if (!asked?.width || asked.width > width || asked.watermark) return content
    if (existsSync(this.findPlace(content, 'jpg'))) return content
    const faces = sketch.faces?.map(box => box.map(side => side / 2))
    const half = { width, height: Math.round(sketch.height / 2), ...(faces ? { faces } : {}) }
    return { kind: 'picture', sketch: { ...sketch, ...half } }
  }

  async measure(path: Path): Promise<{ width: number; height: number }> {
    const file = await this.open(path)
    if (!file) throw new Error(`No picture at ${path}`)
    const { width, height } = (await sharp(file.path).metadata()).autoOrient
    return { width, height }
  }

  private read(path: Path): StoredContent | undefined {
    return Object.hasOwn(this.world.files, path) ? this.world.files[path] : undefined
  }

  private async materialise(content: StoredContent): Promise<ServedFile> {
    switch (content.kind) {
      case 'upload':
        return { path: join(this.uploadFolder, content.name), type: content.type }
      case 'clip':
      case 'clipCover':
      case 'film':
      case 'joined':
        return this.film(content)
      case 'sheet': {
        const create = () => this.drawSheet(content.sheet)
        return { path: await this.make(content, 'jpg', create), type: 'image/jpeg' }
      }
      case 'sound':
        return { path: await this.make(content, 'wav', async () => playTune(content)), type: 'audio/wav' }
      case 'faceMask':
        return { path: await this.make(content, 'png', () => drawFaceMask(content)), type: 'image/png' }
      case 'picture':
        return {
          path: await this.make(content, 'jpg', () => this.drawAnew(content.sketch)),
          type: 'image/jpeg',
        }
      case 'canvas': {
        const { id, size, content: nodes } = this.world.canvases[content.id]
        const create = () => this.drawSheet(readTemplate(nodes, CANVAS_SIZES[size]))
        return { path: await this.make({ ...content, id, nodes }, 'jpg', create), type: 'image/jpeg' }
      }
      case 'processed': {
        const [extension, type] = (await this.isSeeThrough(content))
          ? ['png', 'image/png']
          : ['jpg', 'image/jpeg']
        return { path: await this.make(content, extension, () => this.process(content)), type }
      }
      case 'link':
        throw new Error('Links that lead to links')
    }
  }

  /** Recorded films are files, and stand in where nobody can look at photos. All others are made. */
  private async film(content: Film): Promise<ServedFile> {
    const isCover = content.kind === 'clipCover'
    const { name, video, cover, takesGuests } = chooseClip('seed' in content ? content.seed : STAND_IN)
    const recorded = isCover ? { path: cover, type: 'image/jpeg' } : { path: video, type: 'video/mp4' }
    const isRecorded = 'seed' in content && !(takesGuests && content.photo)
    if (this.isSimple || (isRecorded && (isCover || !('tune' in content)))) return recorded
    const made = this.make({ ...content, name }, isCover ? 'jpg' : 'webm', () => this.shoot(content, name))
    return made.then(path => ({ path, type: isCover ? 'image/jpeg' : 'video/webm' })).catch(() => recorded)
  }

  private async shoot(content: Film, scene: string): Promise<Buffer> {
    const tune = await readTune(content, scene)
    const make = async () => {
      if (content.kind === 'joined')
        return askSight('joinFilms', await Promise.all(content.films.map(path => this.readFilm(path))), tune)
      const photo = content.photo ? await this.readPicture(content.photo) : undefined
      if (content.kind === 'clipCover')
        return photo && askSight('coverFilm', photo, { scene, words: content.words })
      if (content.kind === 'clip')
        return askSight('film', photo, { scene, words: content.words }, lengthOf(scene), tune)
      return photo && askSight('film', photo, content, content.seconds, tune)
    }
    const made = await make()
    if (!made) throw new Error('Nothing can be filmed here')
    return Buffer.from(made)
  }

  private async drawSheet({ pictures, ...sheet }: Sheet): Promise<Buffer> {
    const read = async ([id, path]: [string, Path]) => [id, await this.readPicture(path)] as const
    const files = (await Promise.all(Object.entries(pictures).map(read))).filter(([, file]) => file)
    const drawn = await askSight('drawSheet', sheet, Object.fromEntries(files) as Record<string, Buffer>)
    if (!drawn) throw new Error('No canvas can be drawn here')
    return Buffer.from(drawn)
  }

  private async readFilm(path: Path): Promise<Buffer> {
    const file = await this.open(path)
    if (!file) throw new Error(`No film at ${path}`)
    return readFile(file.path)
  }

  /** Starts on a file before anybody asks for it. */
  prepare(content: StoredContent) {
    if (content.kind !== 'link') this.materialise(content).catch(() => undefined)
  }

  private async drawAnew(sketch: Sketch): Promise<Buffer> {
    const picture = await this.draw(sketch)
    await this.drawn.remember(picture)
    return picture
  }

  private async draw({ inputs = [], controls, swaps = [], lettering, ...scene }: Sketch) {
    const pictures = await Promise.all(inputs.map(path => this.readPicture(path)))
    const given = inputs.filter((_, index) => pictures[index])
    // Who looks for faces in a drawn picture finds them nearly where they were drawn.
    const drawn = swaps.length && pictures[0] ? (await readNotes(pictures[0]))?.faces : undefined
    const faces = await Promise.all(
      swaps.map(async ({ photo, box }) => ({
        photo: await this.readPicture(photo),
        box: box
          ? (drawn?.find(face => holdsCentre(face, box)) ?? box)
          : await this.findLargestFace(inputs[0]),
      })),
    )
    const word = lettering && (await this.readPicture(lettering.word))
    const request = {
      ...scene,
      inputs: pictures.filter(picture => picture !== undefined),
      ...(controls ? { controls: given.map(path => controls[path]) } : {}),
      swaps: faces.flatMap(({ photo, box }) => (photo && box ? [{ photo, box }] : [])),
      ...(lettering && word ? { lettering: { ...lettering, word } } : {}),
    }
    // Reading any words and lighting what they name would hold up everybody else's requests.
    const isForSight = request.inputs.length > 0 || scene.isFree || isSightAwake()
    const job = this.isSimple ? 'drawPicture' : 'drawWithGuests'
    const finished = isForSight ? await askSight(job, request) : undefined
    return finished ? Buffer.from(finished) : drawPicture(request)
  }

  private async readPicture(path: Path): Promise<Buffer | undefined> {
    const file = await this.open(path)
    return file?.type.startsWith('image/') ? readFile(file.path) : undefined
  }

  /** A figure that was cut out, and whatever else a tool makes of it, except for a new background. */
  async isSeeThrough({ process, of }: Processed): Promise<boolean> {
    if (process === 'cutOut' || process === 'background') return process === 'cutOut'
    const picture = await this.open(of)
    if (!picture || !(await sharp(picture.path).metadata()).hasAlpha) return false
    return !(await sharp(picture.path).stats()).isOpaque
  }

  private async process(content: Processed): Promise<Buffer> {
    const { process, of, background } = content
    const [picture, scene] = await Promise.all([
      this.open(of),
      background ? this.open(background) : undefined,
    ])
    if (!picture?.type.startsWith('image/')) throw new Error(`No picture at ${of}`)
    const files = [await readFile(picture.path), ...(scene ? [await readFile(scene.path)] : [])] as const
    const seen = await this.processSeen(process, ...files)
    const result = seen ? Buffer.from(seen) : await processPicture(process, ...files)
    const losesOutline = process !== 'cutOut' && (await this.isSeeThrough(content))
    return losesOutline ? keepOutline(result, files[0]) : result
  }

  /** With eyes the tools do better; without them, or without anybody in the picture, nothing comes back. */
  private async processSeen(process: Process, picture: Buffer, scene?: Buffer) {
    if (process === 'background') return scene && askSight('changeBackground', picture, scene)
    if (process === 'recolour') return askSight('colourise', picture)
    if (process !== 'cutOut') return askSight('enlarge', picture)
    // Drawn pictures know their figure exactly.
    return (await readNotes(picture))?.outline ? undefined : askSight('cutOut', picture)
  }

  /** Makes a file once, however many ask for it at the same time. */
  private async make(recipe: object, extension: string, create: () => Promise<Buffer>): Promise<string> {
    const path = this.findPlace(recipe, extension)
    if (existsSync(path)) return path
    const made = await (this.running.get(path) ?? this.start(path, create))
    if (isMakeshift(made)) this.makeshiftUses++
    return made
  }

  private start(path: string, create: () => Promise<Buffer>): Promise<string> {
    const making = this.write(path, create)
    this.running.set(path, making)
    const forget = () => this.running.delete(path)
    making.then(made => (isMakeshift(made) ? setTimeout(forget, MAKESHIFT_MS).unref() : forget()), forget)
    return making
  }

  private findPlace(recipe: object, extension: string): string {
    const key = createHash('sha256').update(this.drawingVersion).update(JSON.stringify(recipe)).digest('hex')
    return join(CACHE_FOLDER, `${key.slice(0, 40)}.${extension}`)
  }

  private async write(path: string, create: () => Promise<Buffer>): Promise<string> {
    const draft = `${path}.${randomUUID()}`
    await mkdir(CACHE_FOLDER, { recursive: true })
    const before = this.countDoubts()
    await writeFile(draft, await create())
    const place = this.countDoubts() === before ? path : join(CACHE_FOLDER, MAKESHIFT + basename(path))
    await rename(draft, place)
    return place
  }

  /** It may have been another picture's look that failed: then this one is made once more for nothing. */
  private countDoubts(): number {
    return countFailedLooks() + this.makeshiftUses
  }
}

/** A broken file has no size; whoever opens it says so. */
const measurePhoto = (file: Buffer) =>
  sharp(file)
    .metadata()
    .then(({ autoOrient: { width, height } }) => ({ width, height }))
    .catch(() => undefined)

const isMakeshift = (path: string) => basename(path).startsWith(MAKESHIFT)

const markMakeshift = (file: ServedFile): ServedFile =>
  isMakeshift(file.path) ? { ...file, isMakeshift: true } : file

/** Pictures that were drawn by older code are not shown any more. */
function readDrawingVersion(): string {
  const version = createHash('sha256')
  for (const folder of DRAWING_FOLDERS) {
    const files = readdirSync(folder, { recursive: true, encoding: 'utf8' })
    for (const name of files.sort()) {
      if (/\.(ts|txt|br|webp)$/.test(name) && !name.endsWith('.test.ts'))
        version.update(readFileSync(join(folder, name)))
    }
  }
  return version.digest('hex')
}

function holdsCentre([x, y, width, height]: number[], box: number[]): boolean {
  const [across, down] = [box[0] + box[2] / 2 - x, box[1] + box[3] / 2 - y]
  return across > 0 && across < width && down > 0 && down < height
}

/** White where the faces are, black elsewhere; or each face in a shade of its own. */
async function drawFaceMask(mask: Extract<StoredContent, { kind: 'faceMask' }>): Promise<Buffer> {
  const { width, height, boxes, shades = [] } = mask
  const faces = boxes.map(([x, y, w, h], index) => {
    const shade = shades[index] ?? 255
    return `<ellipse cx="${x + w / 2}" cy="${y + h / 2}" rx="${w / 2}" ry="${h / 2}" fill="rgb(${shade},${shade},${shade})"/>`
  })
  // Soft edges would belong to no face.
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" shape-rendering="crispEdges"><rect width="100%" height="100%"/>${faces.join('')}</svg>`
  return sharp(Buffer.from(svg)).png().toBuffer()
}

async function readTune(film: Film, scene: string): Promise<Buffer | undefined> {
  // Silent films come with their piano player.
  if (film.kind === 'clip' && scene === 'film') return readFile(join(TUNE_FOLDER, 'piano.opus'))
  if (!('tune' in film) || film.tune === undefined) return undefined
  return readFile(join(TUNE_FOLDER, `${film.tune % TUNES}.opus`))
}
