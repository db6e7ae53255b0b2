import { useSessionStore } from './useAppSession'

/** Cards of a feed know their app without its form: the page shows at once, and the form is still on its way. */
export const useIsFormDue = () => useSessionStore(state => state.isLoading && state.formNode.length === 0)
