import { apiConfig } from '@core/config'
import { listOf, textual } from '@core/schema'
import { storage } from '@core/storage'
import { useEffect, useState } from 'react'
import * as v from 'valibot'
import type { Endpoint } from './requests/Endpoint'
import { type ServiceRead, useServiceRead } from './requests/useServiceRead'

const countryEntry = v.object({
  id: textual,
  /** The dialling code, digits only. Countries can share one. */
  mobileCode: textual,
  enName: textual,
  cnName: textual,
})
export type CountryEntry = Readonly<v.InferOutput<typeof countryEntry>>

const countryList = v.pipe(listOf(countryEntry), v.minLength(1))
const endpoint: Endpoint<readonly CountryEntry[]> = { path: apiConfig.country, data: countryList, code1Only: true }

interface Countries extends Pick<ServiceRead<unknown>, 'loading' | 'outcome' | 'reload'> {
  /** In the order of the services. */
  readonly countries: readonly CountryEntry[] | undefined
}

/** Reads the countries from the services once, and from then on from storage, until the log-out. */
export function useCountries(): Countries {
  const [stored] = useState(() => storage.get('countryData', countryList, undefined))
  const { data, ...read } = useServiceRead(endpoint, {}, { enabled: !stored })
  useEffect(() => {
    if (data) storage.remember('countryData', data)
  }, [data])
  return { ...read, countries: stored ?? data }
}
