/*
 * Carries one event without payload; emitted while nobody listens, it is lost.
 */
import { SimpleEmitter } from './SimpleEmitter'

export const chatbotEmitter = new SimpleEmitter<{ chatbotFreeLimitReached: undefined }>()
