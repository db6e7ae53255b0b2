/** Whether this user may talk to characters. Nobody yet: the chat is still to come. */
export const useShowChatbot = (): boolean => false
