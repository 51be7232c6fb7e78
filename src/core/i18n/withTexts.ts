import { IntlActions } from './IntlActions'

/** Waits for a module, and then for what it says in the current language. */
export async function withTexts<Module>(loading: Promise<Module>): Promise<Module> {
  const module = await loading
  await IntlActions.completeTexts()
  return module
}
