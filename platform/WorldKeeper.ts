import { existsSync, mkdirSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { WORLD_VERSION, type World } from './World'

const SAVE_AFTER_MS = 1000

/** Keeps the world on disk between runs. A file is written whole under another name first, then takes its place. */
export class WorldKeeper {
  private timer?: NodeJS.Timeout
  private readonly file: string
  private world?: World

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
    mkdirSync(this.folder, { recursive: true })
  }

  /** Something changed: it is written soon, together with what follows. */
  note() {
    this.timer ??= setTimeout(() => this.save(), SAVE_AFTER_MS).unref()
  }

  save() {
    clearTimeout(this.timer)
    this.timer = undefined
    if (!this.world) return
    const draft = `${this.file}.${process.pid}`
    writeFileSync(draft, JSON.stringify(this.world))
    renameSync(draft, this.file)
  }
}
