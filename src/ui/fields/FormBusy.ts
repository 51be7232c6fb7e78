import { createContext } from 'react'

/** Whether the task of the form around a component is running. Fields take no input meanwhile. */
export const FormBusy = createContext(false)
