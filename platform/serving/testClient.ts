import { io, type Socket } from 'socket.io-client'
import type { ApiResponse, Id } from '#/foundation/api/records/common'
import type { LoginReply } from '#/foundation/api/records/people'
import { md5 } from '../users/passwords'

// A test's page brings a fetch of its own, whose cookies all share.
const { fetch } = globalThis

/** Somebody with a cookie and, if needed, a socket: what a test needs to talk to a platform. */
export class TestClient {
  cookie = ''
  private socket?: Socket

  constructor(private readonly url: string) {}

  async ask<Data>(address: string, body?: object): Promise<ApiResponse<Data>> {
    const [method, path] = address.split(' ')
    const isForm = body instanceof FormData
    const response = await fetch(this.url + path, {
      method,
      headers: { cookie: this.cookie, ...(isForm ? {} : { 'content-type': 'application/json' }) },
      body: isForm ? body : body && JSON.stringify(body),
    })
    const [cookie] = response.headers.getSetCookie()
    if (cookie) this.cookie = cookie.split(';')[0]
    return response.json()
  }

  async signIn(email: string): Promise<Id> {
    const body = { email, password: md5('open-sesame') }
    return (await this.ask<LoginReply>('POST /api/user/v1/accounts/email/login', body)).data.userId
  }

  async joinRoom(type: string, roomId: string): Promise<{ code: number }> {
    return this.connect().emitWithAck('joinRoom', { type, roomId })
  }

  /** Sends an event and waits for its acknowledgement. */
  async emit<Data>(event: string, data: object): Promise<ApiResponse<Data>> {
    return this.connect().emitWithAck(event, data)
  }

  /** Resolves with the first message of an event that fits. */
  waitFor<Data>(event: string, fits: (data: Data) => boolean = () => true): Promise<ApiResponse<Data>> {
    const socket = this.connect()
    return new Promise(resolve => {
      const listen = (message: ApiResponse<Data>) => {
        if (!fits(message.data)) return
        socket.off(event, listen)
        resolve(message)
      }
      socket.on(event, listen)
    })
  }

  private connect(): Socket {
    this.socket ??= io(this.url, { transports: ['websocket'], extraHeaders: { cookie: this.cookie } })
    return this.socket
  }

  close() {
    this.socket?.close()
  }
}
