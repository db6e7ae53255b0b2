import { create } from 'zustand'

/** How many messages of characters the signed-in user has not read. The chats keep it right once they have loaded. */
export const useUnreadChats = create<{ count: number }>()(() => ({ count: 0 }))
