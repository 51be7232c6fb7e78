import { createContext } from 'react'

/** Whether the task of the surrounding form is running. Its fields then take no input. */
export const FormBusy = createContext(false)
