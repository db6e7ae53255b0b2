/*
 * Carries events between the platform and its clients over Socket.IO, in rooms named by a type and
 * an id. `send` reaches the members of a room, or keeps the message if the room is empty and
 * belongs to a job; a client that joins is handed what was kept. Handlers given to `receive` are
 * bound when a socket connects, so they must be registered before that. The caller is looked up
 * again for each join, each client event and each `send`, so a right that has ended counts on an
 * open connection too.
 */
import type { Server as HttpServer } from 'node:http'
import { Server, type Socket } from 'socket.io'
import type { RoomType } from '#/foundation/realtime/serverEvents'
import type { User } from '../keeping/World'
import { MINUTE_MS } from '../util/clock'
import { CODE } from './codes'

const KEPT_MS = 10 * MINUTE_MS
/** Rooms of one job: who ordered it learns its id, and joins, only when it may have ended already. */
const JOB_ROOMS: RoomType[] = ['task_base', 'node_app_base', 'media_task']

type Room = { type: RoomType; id: string }
type Kept = { event: string; message: object; until: number }
type Received = (user: User, data: Record<string, unknown>) => unknown

/** The rooms. What happens in an empty one is missed, but the result of a job waits for the first who joins. */
export class Realtime {
  private server?: Server
  /**
   * Filed by room name. No timer removes what has expired: the next `send` that keeps something
   * for the room does, or the next join, or `close`.
   */
  private readonly kept = new Map<string, Kept[]>()
  private readonly received = new Map<string, Received>()

  constructor(
    private readonly findUser: (cookies: string | undefined) => User | undefined,
    private readonly mayJoin: (user: User | undefined, room: Room) => boolean,
  ) {}

  attach(httpServer: HttpServer) {
    // Live reload listens on the same port: its connections must not be closed here.
    const server = new Server(httpServer, {
      serveClient: false,
      destroyUpgrade: false,
      cors: { origin: false },
    })
    server.on('connection', socket => this.welcome(socket))
    this.server = server
  }

  send(type: RoomType, id: string, event: string, data: unknown, { code = 0, msg = 'success' } = {}) {
    const name = nameOf({ type, id })
    const message = { code, msg, data }
    // Must come before the members are counted: if the only member has signed out, the room is
    // empty now and a job's message is kept instead of lost.
    this.dropStrangers({ type, id })
    if (this.server?.sockets.adapter.rooms.get(name)?.size) {
      this.server.to(name).emit(event, message)
      return
    }
    if (!JOB_ROOMS.includes(type)) return
    const now = Date.now()
    // New messages go to the end, so the one who joins gets them in the order they were sent.
    const waiting = (this.kept.get(name) ?? []).filter(item => item.until > now)
    this.kept.set(name, [...waiting, { event, message, until: now + KEPT_MS }])
  }

  /** Whoever has signed out since they joined hears nothing more. */
  private dropStrangers(room: Room) {
    const { sockets } = this.server ?? {}
    for (const id of sockets?.adapter.rooms.get(nameOf(room)) ?? []) {
      // The cookie is the one from the handshake and stays the same while the socket lives; what
      // can change is the user found by it.
      const socket = sockets?.sockets.get(id)
      if (socket && !this.mayJoin(this.findUser(socket.handshake.headers.cookie), room)) {
        socket.leave(nameOf(room))
      }
    }
  }

  /** Answers an event that clients send; what the answer returns is the acknowledgement's `data`. */
  receive(event: string, answer: Received) {
    this.received.set(event, answer)
  }

  countMembers(type: RoomType, id: string): number {
    return this.server?.sockets.adapter.rooms.get(nameOf({ type, id }))?.size ?? 0
  }

  /** Cuts every connection, as a lost network does. */
  cut() {
    this.server?.sockets.sockets.forEach(socket => {
      // Closes the connection below the socket. The client takes that for a network failure and
      // connects again by itself, which it would not do after `socket.disconnect()`.
      socket.conn.close()
    })
  }

  close() {
    // The HTTP server stays open; closing it is left to whoever passed it to `attach`.
    this.server?.disconnectSockets(true)
    this.server?.engine.close()
    this.kept.clear()
  }

  private welcome(socket: Socket) {
    const currentUser = () => this.findUser(socket.handshake.headers.cookie)
    socket.on('joinRoom', (reference: unknown, acknowledge?: unknown) => {
      const room = readRoom(reference)
      if (!room || !this.mayJoin(currentUser(), room)) {
        reply(acknowledge, { code: CODE.NOT_YOURS, msg: 'This room is not yours', data: null })
        return
      }
      // Joining, acknowledging and handing over run without an `await`. With a pause in between, a
      // new message could overtake the kept ones.
      socket.join(nameOf(room))
      reply(acknowledge, { code: 0, msg: 'success', data: null })
      this.handOver(socket, room)
      this.announceVisitors(room)
    })
    socket.on('leaveRoom', (reference: unknown, acknowledge?: unknown) => {
      const room = readRoom(reference)
      if (room) socket.leave(nameOf(room))
      // Leaving is acknowledged even when the reference could not be read.
      reply(acknowledge, { code: 0, msg: 'success', data: null })
      if (room) this.announceVisitors(room)
    })
    for (const [event, answer] of this.received) {
      socket.on(event, async (data: unknown, acknowledge?: unknown) => {
        reply(acknowledge, await this.answer(answer, currentUser(), data))
      })
    }
    // On `disconnecting` the socket still knows its rooms; by `disconnect` it has left them.
    socket.on('disconnecting', () => {
      for (const name of socket.rooms) {
        const [type, ...id] = name.split(' ')
        // Waits until the socket has really left: of three visitors, two are then counted. The id
        // is joined again because it may contain blanks itself.
        if (type === 'application_base') setImmediate(() => this.announceVisitors({ type, id: id.join(' ') }))
      }
    })
  }

  private async answer(answer: Received, user: User | undefined, data: unknown) {
    if (!user) return { code: CODE.NOT_SIGNED_IN, msg: 'Please sign in first', data: null }
    try {
      const fields = typeof data === 'object' && data !== null ? (data as Record<string, unknown>) : {}
      return { code: 0, msg: 'success', data: (await answer(user, fields)) ?? null }
    } catch (error) {
      // Keeps the number of a refusal. A code that is no number, such as "ENOENT", gives NaN and
      // becomes 500.
      const code = Number((error as { code?: unknown }).code) || 500
      return { code, msg: error instanceof Error ? error.message : 'Failed', data: null }
    }
  }

  private handOver(socket: Socket, room: Room) {
    const name = nameOf(room)
    const now = Date.now()
    for (const { event, message, until } of this.kept.get(name) ?? []) {
      if (until > now) socket.emit(event, message)
    }
    // Only the first who joins gets the kept messages; a second member finds none.
    this.kept.delete(name)
  }

  private announceVisitors({ type, id }: Room) {
    if (type !== 'application_base') return
    const onlineUserCount = this.countMembers(type, id)
    // The last visitor's leaving is not announced, as nobody is there to hear it.
    if (onlineUserCount) this.send(type, id, 'application_online', { onlineUserCount })
  }
}

/** Clients may send anything in place of the acknowledgement. */
function reply(acknowledge: unknown, answer: object) {
  if (typeof acknowledge === 'function') acknowledge(answer)
}

function nameOf({ type, id }: Room): string {
  // `welcome` splits this name at its blanks and takes the first part as the type, so a type must
  // not contain one.
  return `${type} ${id}`
}

function readRoom(reference: unknown): Room | undefined {
  const { roomId, type } = (reference ?? {}) as { roomId?: unknown; type?: unknown }
  if (typeof roomId !== 'string' || typeof type !== 'string' || !roomId || roomId.length > 200)
    return undefined
  return { type: type as RoomType, id: roomId }
}
