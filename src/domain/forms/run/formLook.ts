import { createContext, use } from 'react'

/** A phone's form; that of a wide window, beside the app's pictures; and there its first inputs only, in little room. */
export type FormLook = 'phone' | 'wide' | 'short'

export const FormLookContext = createContext<FormLook>('phone')

/** For inputs that are used in another way where there are a mouse and room. */
export const useFormLook = () => use(FormLookContext)
