import { apiConfig } from '@core/config'
import { sendForm, serviceUrl } from '@core/http'
import { checked } from '@core/schema'
import * as v from 'valibot'

const uploaded = v.object({ data: v.pipe(v.string(), v.minLength(1)) })

/** Sends a picture to the file service. Returns the address where it is stored. */
export async function uploadImage(path: string, picture: File): Promise<string> {
  const url = serviceUrl(apiConfig.BASE, path)
  const form = new FormData()
  form.append('upload_preset', url)
  form.append('file', picture)
  return checked(uploaded, await sendForm(url, form), path).data
}
