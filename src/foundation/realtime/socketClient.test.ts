// @vitest-environment happy-dom
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { Server, type Socket } from 'socket.io'
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import type { RoomJoin } from './socketClient'

let server: Server
let url = ''
/** What the server heard about rooms, such as "+u1 chatbot" for a join. */
let heard: string[] = []
/**
 * Looked up anew at each join, so a test can change the server's answer while a client is
 * connected.
 */
let answerJoin: (room: RoomJoin, acknowledge: (answer: object) => void) => void

beforeEach(async () => {
  heard = []
  // Set again for each test, so that a refusal from one doesn't reach the next. The client takes
  // code 0 as success and any other number as a refusal.
  answerJoin = (_room, acknowledge) => acknowledge({ code: 0 })
  const http = createServer()
  server = new Server(http)
  server.on('connection', (socket: Socket) => {
    socket.on('joinRoom', (room: RoomJoin, acknowledge) => {
      // Noted before the answer, so refused and unanswered joins count too.
      heard.push(`+${room.roomId} ${room.type}`)
      answerJoin(room, acknowledge)
    })
    socket.on('leaveRoom', (room: RoomJoin) => heard.push(`-${room.roomId} ${room.type}`))
  })
  // Port 0 lets the system pick a free one, which is known only once the server listens.
  await new Promise<void>(resolve => http.listen(0, resolve))
  url = `ws://localhost:${(http.address() as AddressInfo).port}`
  vi.spyOn(console, 'debug').mockImplementation(() => {})
})

afterEach(() => server.close())

/**
 * The client opens its socket by itself some time after creation. Waiting here means that joins in
 * the tests go out at once instead of queueing.
 */
async function connect() {
  const { createSocketClient } = await import('./socketClient')
  const client = createSocketClient(url)
  await vi.waitFor(() => expect(client.isConnected()).toBe(true))
  return client
}

/** Breaks the connection as a lost network does; the client comes back by itself. */
function cutConnection() {
  server.sockets.sockets.forEach(socket => {
    // Closes the transport below the socket. A disconnect sent by the server would take the
    // client's other path, where it has to call `connect` itself.
    socket.conn.close()
  })
}

/**
 * For proving that nothing more is sent: `waitFor` would pass at once, before a wrong message
 * could arrive.
 */
const settle = () => new Promise(resolve => setTimeout(resolve, 50))

describe('rooms', () => {
  test('are entered once, however often they are joined at the same time', async () => {
    const client = await connect()
    // The first call puts its room in the queue before it awaits anything, so the second finds it
    // there and answers nothing. The third stops at its empty id.
    const results = await Promise.all([
      client.joinSequence({ roomId: 'c1', type: 'chatbot' }),
      client.joinSequence({ roomId: 'c1', type: 'chatbot' }),
      client.joinSequence({ roomId: '', type: 'chatbot' }),
    ])
    expect(results).toEqual([{ success: true, data: { code: 0 } }, undefined, undefined])
    expect(heard).toEqual(['+c1 chatbot'])
  })

  test('joined before the connection is there wait for it, and come back after each loss', async () => {
    const { createSocketClient } = await import('./socketClient')
    const client = createSocketClient(url)
    // There is no socket yet, so the call ends without an outcome, but the room stays queued for
    // the first connect.
    await expect(client.joinSequence({ roomId: 'u1', type: 'sidebar_base' })).resolves.toBeUndefined()
    expect(heard).toEqual([])

    await vi.waitFor(() => expect(heard).toEqual(['+u1 sidebar_base']))
    cutConnection()
    await vi.waitFor(() => expect(heard).toEqual(['+u1 sidebar_base', '+u1 sidebar_base']))
  })

  test('whose join was never answered are entered by the next connection', async () => {
    const client = await connect()
    // The join fails without an answer from the server, which is not a refusal, so the room keeps
    // its place in the queue.
    answerJoin = () => cutConnection()
    const join = client.joinSequence({ roomId: 't1', type: 'task_base' })
    await vi.waitFor(() => expect(heard).toHaveLength(1))
    // Must be back before the client reconnects, or the repeated join would cut the connection
    // again.
    answerJoin = (_room, acknowledge) => acknowledge({ code: 0 })
    await expect(join).resolves.toBeUndefined()
    await vi.waitFor(() => expect(heard).toEqual(['+t1 task_base', '+t1 task_base']))
  })

  test('that the server refuses are forgotten', async () => {
    const client = await connect()
    answerJoin = (_room, acknowledge) => acknowledge({ code: 20003 })
    await expect(client.joinSequence({ roomId: 'u2', type: 'sidebar_base' })).resolves.toBeUndefined()
    // The refusal has taken the room out of the queue, so this finds nothing to leave and sends
    // nothing.
    client.leave('u2', 'sidebar_base')
    await settle()
    expect(heard).toEqual(['+u2 sidebar_base'])
  })

  test('are left when the last of their holders leaves, who keeps its messages until then', async () => {
    const client = await connect()
    const [balance, purchases] = [vi.fn(), vi.fn()]
    // Both handles share one room: the first sends the join, the second only adds a holder.
    const leaveFirst = client.join('u1', 'subscribe_base', 'subscribe_change').listen(balance)
    const leaveSecond = client.join('u1', 'subscribe_base', 'subscribe_change').listen(purchases)

    leaveFirst()
    // A repeated call must not count as the second holder leaving. Its holder is already gone from
    // the set, so the room stays.
    leaveFirst()
    await settle()
    // Goes to every connection, whatever its rooms; which handler hears it is decided in the
    // client.
    server.emit('subscribe_change', { code: 0, msg: '', data: {} })
    await vi.waitFor(() => expect(purchases).toHaveBeenCalledOnce())
    expect(balance).not.toHaveBeenCalled()
    expect(heard).toEqual(['+u1 subscribe_base'])

    leaveSecond()
    await vi.waitFor(() => expect(heard).toEqual(['+u1 subscribe_base', '-u1 subscribe_base']))
  })

  test('left by their id forget who held them', async () => {
    const client = await connect()
    const leaveFirst = client.join('c1', 'chatbot', 'chatbot_message').listen(vi.fn())
    client.leave('c1', 'chatbot')
    const leaveSecond = client.join('c1', 'chatbot', 'chatbot_message').listen(vi.fn())
    // This holder was forgotten with the first stay. The room has a new set of holders by now, so
    // the old handle can't end the second stay.
    leaveFirst()
    await vi.waitFor(() => expect(heard).toEqual(['+c1 chatbot', '-c1 chatbot', '+c1 chatbot']))
    leaveSecond()
    // The fourth entry is the leave of the handle that still counts.
    await vi.waitFor(() => expect(heard).toHaveLength(4))
  })
})

describe('connections', () => {
  test('a new one keeps rooms and listeners, each once', async () => {
    const client = await connect()
    const handler = vi.fn()
    client.listen('notify', handler)
    await client.joinSequence({ roomId: 'u1', type: 'sidebar_base' })

    await client.recreateSocket()
    // `recreateSocket` resolves once the new socket exists, which may be before it connects. The
    // second join shows that it has.
    await vi.waitFor(() => expect(heard).toHaveLength(2))
    expect(server.sockets.sockets.size).toBe(1)
    // Handlers live in the client and not on the socket, so the new connection finds them without
    // registering again. Being called once shows that the old socket no longer delivers.
    server.emit('notify', { code: 0, msg: '', data: {} })
    await vi.waitFor(() => expect(handler).toHaveBeenCalledOnce())
  })

  test('a new session gets one of its own', async () => {
    const client = await connect()
    const [firstId] = server.sockets.sockets.keys()
    // The callback runs on the next connect, so the ids are compared only after the new session
    // stands.
    await new Promise<void>(resolve => client.reconnect(resolve))
    expect([...server.sockets.sockets.keys()]).not.toContain(firstId)
  })
})

test('a lasting listener takes the place of the one before, and can leave the room of a message', async () => {
  const client = await connect()
  const [earlier, later] = [vi.fn(), vi.fn()]
  client.process('task_base', 'generate_image', earlier)
  // Registering again drops the whole set of handlers for the event, `earlier` included.
  // `leaveById` already knows the room type and needs just the id, here the job's `traceId`.
  client.process('task_base', 'generate_image', ({ data }, leaveById) => {
    later()
    leaveById(data.traceId)
  })
  // The room has to be in the queue first: leaving one that isn't sends nothing.
  await client.joinSequence({ roomId: 't1', type: 'task_base' })

  server.emit('generate_image', { code: 0, msg: '', data: { traceId: 't1', imageResp: [] } })
  await vi.waitFor(() => expect(heard).toEqual(['+t1 task_base', '-t1 task_base']))
  expect(later).toHaveBeenCalledOnce()
  expect(earlier).not.toHaveBeenCalled()
})
