import type { Socket } from 'socket.io-client'
import { env } from '#/foundation/config/env'
import { firstScreenShown } from '#/foundation/pageServices/firstScreenShown'
import { changeClock } from '#/foundation/state/changeClock'
import { wait } from '#/foundation/util/wait'
import { setReconnect } from './renewConnection'
import type { Handler, RoomType, ServerEvent, ServerEvents, SocketMessage } from './serverEvents'

export interface RoomJoin {
  roomId: string
  type: RoomType
}

type JoinOutcome = { success: true; data: unknown } | { success: false; error: unknown; isRefused: boolean }

/** The server answers every join; the answer to one that takes longer was lost on the way. */
const JOIN_LIMIT_MS = 10_000
const LOAD_RETRY_MS = 5000

/** One connection for the whole page: rooms that the server sends to, and the listeners of its events. */
export function createSocketClient(serverUrl: string) {
  let socket: Socket | undefined
  let opened = openWhenIdle()

  /** Every room that the client means to be in; each connect enters them all. */
  const waitingQueue = new Map<string, RoomJoin>()
  const eventListeners = new Map<ServerEvent, Set<Handler<never>>>()
  /** The `join` handles that stand on each room. */
  const holders = new Map<string, Set<object>>()

  // connection

  /** The library must not compete with the first screen, and nothing is lost by waiting. */
  async function openWhenIdle(): Promise<void> {
    await firstScreenShown()
    socket = await openSocket()
  }

  async function openSocket(): Promise<Socket> {
    const library = await import('socket.io-client').catch(() => undefined)
    if (!library) return wait(LOAD_RETRY_MS).then(openSocket)

    const connection = library.io(serverUrl, { transports: ['websocket'], forceNew: true })
    connection.onAny((event: ServerEvent, message: SocketMessage<never>) => {
      changeClock.date(message, changeClock.now())
      for (const handler of [...(eventListeners.get(event) ?? [])]) handler(message)
    })
    connection.on('connect', enterAllRooms)
    connection.on('disconnect', reason => {
      trace('disconnected', reason)
      // After a lost connection the library comes back by itself, after this it does not.
      if (reason === 'io server disconnect') connection.connect()
    })
    return connection
  }

  /** Opens the connection anew, so that it carries the session of the user who has just signed in. */
  function reconnect(onConnect?: () => void): void {
    if (!socket) {
      // A connection that is still to be opened will carry it anyway.
      onConnect?.()
      return
    }
    if (onConnect) socket.once('connect', onConnect)
    socket.disconnect().connect()
  }

  /** Replaces a connection that the system has put to sleep. */
  function recreateSocket(): Promise<void> {
    // One after the other: a connection that nobody holds any more would stay open.
    opened = opened.then(async () => {
      socket?.off().offAny().disconnect()
      socket = await openSocket()
    })
    return opened
  }

  // rooms

  async function enterAllRooms(): Promise<void> {
    trace('connected, entering', [...waitingQueue.values()])
    trace('entered', await Promise.all([...waitingQueue.values()].map(enterRoom)))
  }

  async function enterRoom(room: RoomJoin): Promise<JoinOutcome> {
    if (!socket?.connected) return { success: false, error: 'not connected', isRefused: false }
    trace('entering room', room)
    try {
      const data = await socket.timeout(JOIN_LIMIT_MS).emitWithAck('joinRoom', room)
      if (data?.code) return { success: false, error: data, isRefused: true }
      trace('entered room', room)
      return { success: true, data }
    } catch (error) {
      trace('room not entered', room, error)
      return { success: false, error, isRefused: false }
    }
  }

  /** Answers the outcome if this very call entered the room, and nothing if the client is in it already or waits for it. */
  async function joinSequence({ roomId, type }: RoomJoin): Promise<JoinOutcome | undefined> {
    const room = { roomId, type }
    const key = roomKey(room)
    if (!roomId || waitingQueue.has(key)) return
    waitingQueue.set(key, room)
    trace('rooms', [...waitingQueue.values()])
    if (!socket?.connected) return

    const outcome = await enterRoom(room)
    if (outcome.success) return outcome
    // A lost connection is no answer: the room stays in the queue for the next one.
    if (outcome.isRefused && waitingQueue.get(key) === room) waitingQueue.delete(key)
  }

  function leave(roomId: string, type: RoomType): void {
    const room = { roomId, type }
    const key = roomKey(room)
    holders.delete(key)
    if (!waitingQueue.delete(key)) return
    trace('leaving room', room)
    trace('rooms', [...waitingQueue.values()])
    if (socket?.connected) socket.emit('leaveRoom', room)
  }

  /** Joins a room and holds it until each of its holders has left. */
  function join<Event extends ServerEvent>(roomId: string, type: RoomType, event: Event) {
    const key = roomKey({ roomId, type })
    const result = joinSequence({ roomId, type })
    const holder = {}
    holders.set(key, (holders.get(key) ?? new Set()).add(holder))

    function letGo(): void {
      const ofRoom = holders.get(key)
      if (ofRoom?.delete(holder) && ofRoom.size === 0) leave(roomId, type)
    }

    return {
      getJoinResult: () => result,

      /** Listens until the returned function is called, which takes away this handler and no other. */
      listen(handler: Handler<Event>): () => void {
        const stop = listen(event, message => {
          trace('message', event, message)
          handler(message)
        })
        return () => {
          stop()
          letGo()
        }
      },
    }
  }

  /** One lasting listener for an event of many rooms. It takes the place of every earlier one. */
  function process<Event extends ServerEvent>(
    type: RoomType,
    event: Event,
    handler: (message: SocketMessage<ServerEvents[Event]>, leaveById: (roomId: string) => void) => void,
  ): void {
    eventListeners.delete(event)
    listen(event, message => {
      trace('message of a lasting listener', event, message)
      handler(message, roomId => leave(roomId, type))
    })
  }

  // listeners

  function listen<Event extends ServerEvent>(event: Event, handler: Handler<Event>): () => void {
    eventListeners.set(event, (eventListeners.get(event) ?? new Set()).add(handler))
    trace('listening to', event)
    return () => {
      eventListeners.get(event)?.delete(handler)
      trace('no longer listening to', event)
    }
  }

  // sending

  async function emit(event: string, ...data: unknown[]): Promise<void> {
    await opened
    trace('sending', event, data)
    socket?.emit(event, ...data)
  }

  /** Fails when no answer has come in time. */
  async function emitWithAckTimeout<Answer>(
    limitMs: number,
    event: string,
    ...data: unknown[]
  ): Promise<Answer> {
    await opened
    trace(`sending, answer wanted within ${limitMs} ms`, event, data)
    return socket?.timeout(limitMs).emitWithAck(event, ...data)
  }

  return {
    isConnected: () => socket?.connected ?? false,
    /** Another one after each break; none while there is no connection. */
    getConnectionId: () => socket?.id,
    reconnect,
    recreateSocket,
    joinSequence,
    join,
    process,
    leave,
    listen,
    getEventListeners: (event: ServerEvent): ReadonlySet<unknown> | undefined => eventListeners.get(event),
    emit,
    emitWithAckTimeout,
  }
}

function roomKey({ roomId, type }: RoomJoin): string {
  return roomId + type
}

function trace(step: string, ...details: unknown[]): void {
  console.debug(`[socket] ${step}`, ...details)
}

export const socketClient = createSocketClient(env.socketUrl)
setReconnect(socketClient.reconnect)
