import { fileMissing } from '../missingFiles'
import { IntlActions } from './IntlActions'

/** Waits for a module and for its texts in the current language. */
export async function withTexts<Module>(loading: Promise<Module>): Promise<Module> {
  const module = await loading.catch(fileMissing)
  await IntlActions.completeTexts()
  return module
}
