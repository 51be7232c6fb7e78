import { listOf, textual } from '@core/schema'
import type { Endpoint } from '@domain/services/requests/Endpoint'
import { ReadAgain } from '@domain/services/requests/ReadAgain'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { Field } from '@ui/fields/Field'
import { SelectField } from '@ui/fields/SelectField'
import { TextLoading } from '@ui/TextLoading'
import { useFormErrors } from '@ui/useFormErrors'
import * as v from 'valibot'
import { pinErrors, type SecurityEntry } from './securityEntry'
import { type Label, useText } from './text'

const securityQuestion = v.object({ id: textual, description: textual })
export type SecurityQuestion = Readonly<v.InferOutput<typeof securityQuestion>>
export const securityQuestions = v.nonNullish(listOf(securityQuestion))

interface SecurityFieldsProps {
  questions: Endpoint<readonly SecurityQuestion[]>
  /** Labels of the fields. Default: their prompts. */
  headings?: { question: Label; pin: Label }
  prompts: { question: Label; pin: Label; pinAgain: Label }
  entry: SecurityEntry
  onEntry(entry: SecurityEntry): void
}

/** A question with its answer, and the PIN twice. */
export function SecurityFields({ questions, headings, prompts, entry, onEntry }: SecurityFieldsProps) {
  const text = useText()
  const { data, loading, outcome, reload } = useServiceRead(questions)
  const { shown, leave } = useFormErrors(pinErrors(entry))
  const fieldOf = (name: 'answer' | 'pin' | 'pinAgain', prompt: Label, heading = prompt) => ({
    label: text(heading),
    placeholder: text(prompt),
    value: entry[name],
    onValue: (value: string) => onEntry({ ...entry, [name]: value }),
  })
  const pinOf = (name: 'pin' | 'pinAgain', heading?: Label) => ({
    ...fieldOf(name, prompts[name], heading),
    withoutSpace: true,
    kind: 'number' as const,
    secret: true,
    maxLength: 6,
    onBlur: () => leave(name),
    error: shown[name] && text(shown[name]),
  })
  return (
    <>
      {loading && <TextLoading />}
      {!loading && !data && <ReadAgain outcome={outcome} reload={reload} />}
      {data && (
        <SelectField
          label={text(headings?.question ?? prompts.question)}
          options={[
            { value: '', label: text(prompts.question) },
            ...data.map(({ id, description }) => ({ value: id, label: description })),
          ]}
          value={entry.questionId}
          onChoose={questionId => onEntry({ ...entry, questionId })}
        />
      )}
      <Field {...fieldOf('answer', 'webapp.account.creditVerify.inputAnswer')} />
      <Field {...pinOf('pin', headings?.pin)} />
      <Field {...pinOf('pinAgain')} />
    </>
  )
}
