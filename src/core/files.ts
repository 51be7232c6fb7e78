import { text } from './i18n/text'
import { UserError } from './UserError'

/** The callbacks that each file system function of the phone's shell takes. */
type Answered<Result> = [done: (result: Result) => void, failed: (failure: { readonly code: number }) => void]

interface ShellWriter {
  readonly error: { readonly code: number } | null
  onwriteend: (() => void) | null
  write(data: Blob): void
  truncate(size: number): void
}

interface ShellFile {
  toURL(): string
  createWriter(...answered: Answered<ShellWriter>): void
}

interface ShellRoot {
  getDirectory(name: string, options: { create: true }, ...answered: Answered<ShellFolder>): void
}

interface ShellFolder {
  getFile(name: string, options: { create: true }, ...answered: Answered<ShellFile>): void
}

declare global {
  // Browsers have a prefixed file system, whose files the user cannot open.
  var requestFileSystem:
    | ((type: number, size: number, ...answered: Answered<{ readonly root: ShellRoot }>) => void)
    | undefined
}

const PERSISTENT = 1

let picker: HTMLInputElement | undefined

/** Opens the file picker. `accept` restricts the type, as in "image/*". Does not call back if the user cancels. */
export function pickFile(onPicked: (file: File) => void, accept = ''): void {
  // The input of a cancelled choice is still there: not every web view has an event for it.
  picker?.remove()
  const input = document.createElement('input')
  picker = input
  Object.assign(input, { type: 'file', accept, hidden: true })
  input.addEventListener('change', () => {
    const [file] = input.files ?? []
    input.remove()
    if (file) onPicked(file)
  })
  // Some web views drop an input that is not in the document.
  document.body.append(input)
  input.click()
}

/** Saves a file and returns its URL, or undefined if the browser has downloaded it. */
export async function saveFile(name: string, contents: Uint8Array<ArrayBuffer>): Promise<string | undefined> {
  const blob = new Blob([contents], { type: 'application/octet-stream' })
  if (globalThis.requestFileSystem) return saveInShell(globalThis.requestFileSystem, name, blob)
  const url = URL.createObjectURL(blob)
  const link = document.createElement('a')
  link.href = url
  link.download = name
  link.click()
  // The browser reads the file after the click.
  setTimeout(() => URL.revokeObjectURL(url), 60_000)
  return undefined
}

async function saveInShell(request: NonNullable<typeof requestFileSystem>, name: string, blob: Blob): Promise<string> {
  const { root } = await step<{ root: ShellRoot }>('app.file_system', (...answered) =>
    request(PERSISTENT, 0, ...answered),
  )
  const folder = await step<ShellFolder>('app.file_folder', (...answered) =>
    root.getDirectory('Download', { create: true }, ...answered),
  )
  const file = await step<ShellFile>('app.file_create', (...answered) =>
    folder.getFile(name, { create: true }, ...answered),
  )
  const writer = await step<ShellWriter>('app.file_writer', (...answered) => file.createWriter(...answered))
  await written(writer, () => writer.write(blob))
  // `write` does not truncate an existing file that was longer.
  await written(writer, () => writer.truncate(blob.size))
  return file.toURL()
}

type Failure = 'app.file_system' | 'app.file_folder' | 'app.file_create' | 'app.file_writer' | 'app.file_write'

function step<Result>(failure: Failure, run: (...answered: Answered<Result>) => void): Promise<Result> {
  return new Promise((resolve, reject) => run(resolve, ({ code }) => reject(new UserError(text(failure, { code })))))
}

function written(writer: ShellWriter, run: () => void): Promise<void> {
  return step('app.file_write', (done, failed) => {
    writer.onwriteend = () => (writer.error ? failed(writer.error) : done())
    run()
  })
}
