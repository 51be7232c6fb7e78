import type { ServiceRead } from '@domain/services/requests/useServiceRead'
import { Figure } from '@ui/Figure'
import { TextLoading } from '@ui/TextLoading'

interface ReadFigureProps<Data> {
  read: ServiceRead<Data>
  value(data: Data): string | undefined
}

/** A figure of a reply: 0 if the reply lacks it, "--" if there is no reply. */
export function ReadFigure<Data>({ read: { data, loading }, value }: ReadFigureProps<Data>) {
  if (loading) return <TextLoading />
  return <Figure>{data === undefined ? '--' : value(data) || '0'}</Figure>
}
