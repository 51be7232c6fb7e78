import { createContext } from 'react'

/** Whether the user has tried to send the form around a component. */
export const FormTried = createContext(false)
