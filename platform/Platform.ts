import { mkdtempSync, rmSync } from 'node:fs'
import type { Server as HttpServer } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Id, Ms } from '#/foundation/api/records/common'
import { type Catalogue, readCatalogue } from './keeping/Catalogue'
import { Files } from './keeping/Files'
import { createShortId, nextId } from './keeping/ids'
import { openWorld } from './keeping/openWorld'
import type { TaskRow, User, World } from './keeping/World'
import { WorldKeeper } from './keeping/WorldKeeper'
import { Faults } from './serving/Faults'
import { mayJoinRoom } from './serving/mayJoinRoom'
import { Realtime } from './serving/Realtime'
import { Waits } from './serving/Waits'
import { Store } from './store/Store'
import { findSessionUser } from './users/sessions'
import { SECOND_MS, setLead } from './util/clock'

export type PlatformOptions = {
  /** Keeps the world in this folder between runs; without it a fresh world lives in memory only. */
  dataFolder?: string
  isFresh?: boolean
  /** 10 makes every wait ten times shorter. */
  speed?: number
  /** Its people notice what users do. */
  isLively?: boolean
  /** Draws and films without looking for people in given photos, for tests of the client. */
  hasSimplePictures?: boolean
}

/** The platform that the client talks to: one world, and everything that answers for it. */
export class Platform {
  readonly world: World
  readonly catalogue: Catalogue
  readonly files: Files
  readonly realtime: Realtime
  readonly faults = new Faults(request => findSessionUser(this.world, request.header('cookie'))?.id)
  readonly store: Store
  readonly speed: number
  readonly isLively: boolean
  /** Settles an order that was paid outside the Android host. */
  onPayment: (orderId: Id) => void = () => {}
  private readonly keeper?: WorldKeeper
  private readonly temporaryFolder?: string
  private readonly taskListeners: ((task: TaskRow) => void)[] = []
  private isClosed = false
  /** Those that are taken. */
  private shortIds?: Set<string>
  private readonly waits = new Waits(() => this.noteChange())

  constructor({
    dataFolder,
    isFresh = false,
    speed = 1,
    isLively = false,
    hasSimplePictures,
  }: PlatformOptions = {}) {
    this.isLively = isLively
    this.speed = Math.max(0.01, speed || 1)
    if (dataFolder) this.keeper = new WorldKeeper(dataFolder)
    else this.temporaryFolder = mkdtempSync(join(tmpdir(), 'lunor-platform-'))
    if (isFresh) this.keeper?.clear()
    const kept = this.keeper?.load()
    this.catalogue = readCatalogue(kept?.openedAt ?? Date.now())
    this.world = kept ?? openWorld(this.catalogue, Date.now())
    setLead(this.world.clockLead)
    this.keeper?.watch(this.world)
    this.store = new Store(this.catalogue, this.world)
    const uploadFolder = join(dataFolder ?? this.temporaryFolder ?? tmpdir(), 'uploads')
    this.files = new Files(this.world, uploadFolder, hasSimplePictures)
    this.realtime = new Realtime(
      cookies => findSessionUser(this.world, cookies),
      (user, room) => mayJoinRoom(this.world, user, room),
    )
  }

  createId(): Id {
    this.world.lastId = nextId(this.world.lastId)
    return this.world.lastId
  }

  createShortId(): string {
    this.shortIds ??= new Set(
      [this.world.apps, this.world.images, this.world.posts].flatMap(table =>
        Object.values(table).map(({ shortId }) => shortId),
      ),
    )
    const id = createShortId(id => this.shortIds?.has(id) ?? false)
    this.shortIds.add(id)
    return id
  }

  findUser(id: Id | undefined): User | undefined {
    return id && Object.hasOwn(this.world.users, id) ? this.world.users[id] : undefined
  }

  /** Runs something after a believable wait, which `speed` shortens. */
  later(seconds: number, action: () => unknown) {
    if (!this.isClosed) this.waits.add((seconds * SECOND_MS) / this.speed, action)
  }

  /** Runs something when the platform's clock has gone on by so much. */
  after(ms: Ms, action: () => unknown) {
    if (!this.isClosed) this.waits.add(ms, action)
  }

  /** Moves the platform's clock until it is ahead of the real one by so much. */
  async moveClock(lead: Ms) {
    await this.waits.moveClock(lead)
    this.world.clockLead = lead
    this.noteChange()
  }

  /** Runs with every task that ended, well or not. */
  onTaskEnd(listener: (task: TaskRow) => void) {
    this.taskListeners.push(listener)
  }

  taskEnded(task: TaskRow) {
    for (const listener of this.taskListeners) listener(task)
  }

  noteChange() {
    this.keeper?.note()
  }

  attach(httpServer: HttpServer) {
    this.realtime.attach(httpServer)
    httpServer.once('close', () => this.close())
  }

  close() {
    if (this.isClosed) return
    this.isClosed = true
    this.waits.clear()
    this.realtime.close()
    this.keeper?.close()
    if (this.temporaryFolder) rmSync(this.temporaryFolder, { recursive: true, force: true })
  }
}
