import { text } from './i18n/text'
import { UserError } from './UserError'

/** Sends a message to a worker, returns its reply and terminates it. */
export function askWorker<Question, Answer>(worker: Worker, question: Question): Promise<Answer> {
  return new Promise<Answer>((resolve, reject) => {
    worker.onmessage = ({ data }) => resolve(data)
    // An event without a message means that the script could not be loaded.
    worker.onerror = ({ message }) => reject(message ? new Error(message) : new UserError(text('app.load_failed')))
    worker.postMessage(question)
  }).finally(() => worker.terminate())
}
