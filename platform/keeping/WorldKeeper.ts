import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { WORLD_VERSION, type World } from './World'

const SAVE_AFTER_MS = 100
/** So many times as long as a save takes, nothing is saved. */
const PAUSE_FACTOR = 20
const RETRY_MS = 5000

/** Keeps the world on disk between runs. A file is written whole under another name first, then takes its place. */
export class WorldKeeper {
  private timer?: NodeJS.Timeout
  private readonly file: string
  private world?: World
  private lastMs = 0
  private isFailing = false

  constructor(private readonly folder: string) {
    this.file = join(folder, 'world.json')
  }

  load(): World | undefined {
    if (!existsSync(this.file)) return undefined
    try {
      const world: World = JSON.parse(readFileSync(this.file, 'utf8'))
      if (world.version === WORLD_VERSION) return world
    } catch {
      // Damaged: treated like a world of another version.
    }
    const aside = `${this.file}.unreadable`
    renameSync(this.file, aside)
    console.warn(`The kept world could not be read and was put aside as ${aside}. A new one begins.`)
    return undefined
  }

  clear() {
    rmSync(this.folder, { recursive: true, force: true })
  }

  watch(world: World) {
    this.world = world
  }

  /** Something changed: it is written soon, together with what follows. A large world is written less often. */
  note() {
    this.timer ??= setTimeout(() => this.save(), Math.max(SAVE_AFTER_MS, this.lastMs * PAUSE_FACTOR)).unref()
  }

  /** Writes the world. On a full disk, say, it goes on in memory and tries again. */
  save() {
    clearTimeout(this.timer)
    this.timer = undefined
    if (!this.world) return
    const start = performance.now()
    const draft = `${this.file}.${process.pid}`
    try {
      mkdirSync(this.folder, { recursive: true })
      writeFileSync(draft, JSON.stringify(this.world))
      renameSync(draft, this.file)
      if (this.isFailing) console.info('The world is saved again.')
      this.isFailing = false
    } catch (error) {
      if (!this.isFailing) console.error(`The world could not be saved and will be lost at the end: ${error}`)
      this.isFailing = true
      this.timer = setTimeout(() => this.save(), RETRY_MS).unref()
      removeDraft(draft)
    }
    this.lastMs = performance.now() - start
  }

  close() {
    this.save()
    clearTimeout(this.timer)
    this.world = undefined
  }
}

function removeDraft(draft: string) {
  try {
    rmSync(draft, { force: true })
  } catch {
    // Where nothing can be written, nothing lies in the way.
  }
}
