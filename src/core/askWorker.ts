import { fileMissing } from './missingFiles'

/** Sends a message to a worker, returns its reply and terminates it. */
export function askWorker<Question, Answer>(worker: Worker, question: Question): Promise<Answer> {
  return new Promise<Answer>((resolve, reject) => {
    worker.onmessage = ({ data }) => resolve(data)
    // An event without a message means that the script could not be loaded.
    worker.onerror = event => (event.message ? reject(new Error(event.message)) : resolve(fileMissing(event)))
    worker.postMessage(question)
  }).finally(() => worker.terminate())
}
