import { Loading } from '@ui/Loading'
import { Screen } from '@ui/Screen'
import { type ComponentType, type ReactNode, useState } from 'react'
import type { Params } from '../requests/direct'
import { ReadAgain } from '../requests/ReadAgain'
import type { ServiceRead } from '../requests/useServiceRead'
import { type CountryEntry, useCountries } from '../useCountries'
import { type Photo, PhotoStep } from './PhotoStep'
import { type ApplicationOptions, useApplication } from './useApplication'

type Countries = readonly CountryEntry[]

export interface FormStepProps<Form> {
  countries: Countries
  form: Form
  /** The application is being sent. */
  busy: boolean
  onChange(changes: Partial<Form>): void
  /** Called only if the form has no errors. */
  onNext(): void
}

interface ApplicationProps<Field extends string, Form extends Readonly<Record<Field, string>>>
  extends Omit<ApplicationOptions, 'isComplete'> {
  /** Tells `hasApplied`. The form waits for it. */
  earlier: ServiceRead<unknown>
  emptyForm: Form
  FormStep: ComponentType<FormStepProps<Form>>
  isComplete(form: Form, countries: Countries | undefined): boolean
  /** Returns the record that the services expect. */
  recordOf(form: Form, countries: Countries): Params
  hint: ReactNode
  /** `field`: where the form has the address of the photo. */
  photos: readonly (Pick<Photo, 'sample' | 'heading' | 'text'> & { readonly field: Field })[]
}

/** The pages of an application with photos: who the user is, then photos of the documents. */
export function Application<Field extends string, Form extends Readonly<Record<Field, string>>>({
  earlier,
  emptyForm,
  FormStep,
  isComplete,
  recordOf,
  hint,
  photos,
  ...options
}: ApplicationProps<Field, Form>) {
  const { countries, ...list } = useCountries()
  const [form, setForm] = useState(emptyForm)
  const { isAtPhotos, openPhotos, leavePhotos, isOver, busy, apply } = useApplication({
    ...options,
    isComplete: isComplete(form, countries),
  })
  if (list.loading || earlier.loading || isOver) return <Loading />
  if (!countries) return <ReadAgain {...list} />
  if (earlier.data === undefined) return <ReadAgain {...earlier} />

  const change = (changes: Partial<Form>) => setForm(current => ({ ...current, ...changes }))
  return (
    <>
      <Screen hidden={isAtPhotos}>
        <FormStep {...{ countries, form, busy }} onChange={change} onNext={openPhotos} />
      </Screen>
      <Screen hidden={!isAtPhotos}>
        <PhotoStep
          hint={hint}
          photos={photos.map(({ field, ...photo }) => ({
            ...photo,
            address: form[field],
            onAddress: stored => setForm(current => ({ ...current, [field]: stored })),
          }))}
          busy={busy}
          onSubmit={() => apply(recordOf(form, countries))}
          onBack={leavePhotos}
        />
      </Screen>
    </>
  )
}
