import type { Page } from '@playwright/test'

type Step = 'system' | 'folder' | 'file' | 'writer' | 'write'

declare global {
  var shellFiles: {
    /** By path. */
    readonly contents: Map<string, Uint8Array>
    failure: { step: Step; code: number } | undefined
  }
}

/** The native shell's file system. Writing does not truncate a longer file. */
export class ShellFiles {
  readonly #page: Page

  private constructor(page: Page) {
    this.#page = page
  }

  /** Adds the file system to a page that is not open yet. */
  static async in(page: Page): Promise<ShellFiles> {
    await page.addInitScript(() => {
      type Failed = (failure: { code: number }) => void
      const contents = new Map<string, Uint8Array>()
      globalThis.shellFiles = { contents, failure: undefined }

      function answer<Result>(step: Step, result: Result, done: (result: Result) => void, failed: Failed): void {
        const { failure } = globalThis.shellFiles
        setTimeout(() => (failure?.step === step ? failed({ code: failure.code }) : done(result)))
      }

      class Writer {
        error: { code: number } | null = null
        onwriteend: (() => void) | null = null
        readonly #path: string

        constructor(path: string) {
          this.#path = path
        }

        write(data: Blob): void {
          const end = () => this.onwriteend?.()
          const fail: Failed = failure => {
            this.error = failure
            end()
          }
          data.arrayBuffer().then(buffer => {
            const bytes = new Uint8Array(buffer)
            const old = contents.get(this.#path) ?? new Uint8Array()
            const whole = new Uint8Array(Math.max(old.length, bytes.length))
            whole.set(old)
            whole.set(bytes)
            const keep = () => {
              contents.set(this.#path, whole)
              end()
            }
            answer('write', undefined, keep, fail)
          })
        }

        truncate(size: number): void {
          contents.set(this.#path, (contents.get(this.#path) ?? new Uint8Array()).slice(0, size))
          setTimeout(() => this.onwriteend?.())
        }
      }

      const fileAt = (path: string) => ({
        toURL: () => `file:///storage/${path}`,
        createWriter: (done: (writer: Writer) => void, failed: Failed) =>
          answer('writer', new Writer(path), done, failed),
      })
      const folderAt = (path: string) => ({
        getFile(name: string, _: object, done: (file: ReturnType<typeof fileAt>) => void, failed: Failed) {
          answer('file', fileAt(`${path}/${name}`), done, failed)
        },
      })
      const root = {
        getDirectory(name: string, _: object, done: (folder: ReturnType<typeof folderAt>) => void, failed: Failed) {
          answer('folder', folderAt(name), done, failed)
        },
      }
      globalThis.requestFileSystem = (_type, _size, done, failed) => answer('system', { root }, done, failed)
    })
    return new ShellFiles(page)
  }

  /** Makes this step fail, until it is called without a step. */
  fail(step?: Step, code = 9): Promise<void> {
    return this.#page.evaluate(
      ([step, code]) => {
        globalThis.shellFiles.failure = step && { step, code }
      },
      [step, code] as const,
    )
  }

  put(path: string, content: Buffer): Promise<void> {
    return this.#page.evaluate(
      ([path, bytes]) => void globalThis.shellFiles.contents.set(path, Uint8Array.from(bytes)),
      [path, [...content]] as const,
    )
  }

  async read(path: string): Promise<Buffer> {
    return Buffer.from(
      await this.#page.evaluate(wanted => [...(globalThis.shellFiles.contents.get(wanted) ?? [])], path),
    )
  }
}
