import type { Reply, ServiceRequest, UploadedFile } from './peers.ts'

interface HttpReply {
  readonly status: number
  readonly headers: Record<string, string>
  readonly body: string | Uint8Array<ArrayBuffer>
}

export function httpReply({ status, type, attachment, body }: Reply): HttpReply {
  const headers: Record<string, string> = { 'content-type': type ?? 'application/json', 'cache-control': 'no-store' }
  if (attachment) headers['content-disposition'] = `attachment; filename="${attachment}"`
  if (!type) return { status, headers, body: JSON.stringify(body ?? null) }
  return { status, headers, body: body instanceof Uint8Array ? new Uint8Array(body) : String(body) }
}

export async function contentOf(message: Request | Response): Promise<Pick<ServiceRequest, 'body' | 'form'>> {
  if (!message.headers.get('content-type')?.startsWith('multipart/form-data')) return { body: await message.text() }
  const parts = [...(await message.formData())].map(async ([name, value]) => [name, await readPart(value)] as const)
  return { body: '', form: new Map(await Promise.all(parts)) }
}

async function readPart(part: string | File): Promise<string | UploadedFile> {
  if (typeof part === 'string') return part
  return { name: part.name, type: part.type, bytes: new Uint8Array(await part.arrayBuffer()) }
}
