/** Puts one question to a worker of its own, which ends with its answer. */
export function askWorker<Question, Answer>(worker: Worker, question: Question): Promise<Answer> {
  return new Promise<Answer>((resolve, reject) => {
    worker.onmessage = ({ data }) => resolve(data)
    worker.onerror = ({ message }) => reject(new Error(message || 'A worker could not be started'))
    worker.postMessage(question)
  }).finally(() => worker.terminate())
}
