// Characters to chat with.
import type { DateText, Id, Ms, Path } from './common'

export type ChatbotCharacter = {
  id: Id
  type: 0 | 1 | 2 /*official, custom, web*/
  state: 0 | 1 /*disabled, normal*/
  name: string
  introduction: string
  avatar: Path
  background: Path
  image?: Path
  personaId: Id
  personaType: string
  urlName: string
  width: number
  height: number
  prologue?: string
}
export type ChatbotMessage = {
  id: Id
  conversationId: Id
  role: 'user' | 'model' | 'system' /*picture*/
  contentType: 'text' | 'thumbnail' | 'image'
  content: string /*DRAFT: JSON {startTime ms, processTime s}*/
  state: 'SENDING' | 'WAITING' | 'SUCCESS' | 'FAILURE' | 'DRAFT'
  readState: 0 | 1
  createTime: Ms
  visible?: boolean
  previousMessageId?: Id
  isExceed?: boolean
  extra?: { taskType: 20 | 21; cover?: Path }
  clientId?: Id /*as the client sent it; each is taken once*/
}
export type ChatbotConversation = {
  id: Id
  chatbot: ChatbotCharacter
  name: string
  avatar: Path
  history: ChatbotMessage[] /*newest first*/
  recentDate: DateText
  unReadCount: number
  enableSendPhoto: boolean
}
export type ChatbotCreditInfo = { creditCost: number; freeUsed: number; freeLimit: number }
export type ChatbotGuide = {
  chatbotId: Id
  conversationId: Id
  name: string
  avatar: Path
  content: string
  isRecall: boolean
  type: number
  personaId: Id
  personaType: string
}
export type SendAck = {
  errorCode?: number /*850102 reply limit, 810012 no credits*/
  message: Partial<ChatbotMessage>
  replyId: Id
}
export type ChatbotPush = {
  message: ChatbotMessage
  daily: ChatbotCreditInfo
  conversationAvatar?: { id: Id; avatar: Path }
}
