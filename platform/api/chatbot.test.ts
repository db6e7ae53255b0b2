/*
 * Runs a started platform through one conversation, using requests and the realtime channel. The
 * hooks share one platform and one signed-in client, which is closed before the platform. The test
 * depends on its order: three free messages are used up before the fourth is refused.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { ChatbotConversation, ChatbotPush, SendAck } from '#/foundation/api/records/chats'
import { TestClient } from '../serving/testClient'
import { type StartedPlatform, startPlatform } from '../startPlatform'

let started: StartedPlatform
let client: TestClient
beforeAll(async () => {
  started = await startPlatform()
  client = new TestClient(started.url)
  await client.signIn('empty@example.com')
})
afterAll(async () => {
  client.close()
  await started.close()
})

test('a character answers; after the free messages of a day credits are asked for', async () => {
  const body = { type: 0, chatbotId: '9001', name: '', avatar: '', content: '', background: '' }
  const path = 'POST /api/ai-hub-server/conversation'
  const { data: conversation } = await client.ask<ChatbotConversation>(path, body)
  // Asking again for the same character must give the same conversation.
  expect((await client.ask<ChatbotConversation>(path, body)).data.id).toBe(conversation.id)
  await client.joinRoom('chatbot', conversation.id)
  const message = { conversationId: conversation.id, contentType: 'text', content: 'Hello', role: 'user' }
  for (let used = 1; used <= 3; used++) {
    // Waiting starts before sending, so that a quick answer is not missed.
    const answer = client.waitFor<ChatbotPush>('chatbot_message')
    const attempt = { ...message, clientId: `message ${used}` }
    const { data } = await client.emit<SendAck>('send_chatbot_message', attempt)
    // The same clientId must give the same acknowledgement and not count twice, which freeUsed
    // confirms below.
    expect((await client.emit<SendAck>('send_chatbot_message', attempt)).data).toEqual(data)
    const { data: push } = await answer
    expect(push.message).toMatchObject({ id: data.replyId, state: 'SUCCESS', role: 'model' })
    expect(push.daily.freeUsed).toBe(used)
    // Nobody gets another answer for nothing, but one that was lost comes again.
    const again = client.waitFor<ChatbotPush>('chatbot_message')
    const retry = { conversationId: conversation.id, replyId: data.replyId }
    await client.emit('retry_send_chatbot_message', retry)
    expect((await again).data.message).toEqual(push.message)
  }
  // Without a clientId this is a new message, so it reaches payment and fails there.
  expect((await client.emit<SendAck>('send_chatbot_message', message)).data.errorCode).toBe(810012)
  const stranger = new TestClient(started.url)
  await stranger.signIn('free@example.com')
  // Another user may not join this room.
  expect((await stranger.joinRoom('chatbot', conversation.id)).code).toBe(20003)
  stranger.close()
})
