import { useText } from '@core/i18n/useText'
import { wayBackTo } from '@core/wayBack'
import { Banner } from '@ui/messages/Banner'
import { Link, useLocation } from 'react-router'

/** Says that the account has no contact that can get a code. `page`: where the user can add one. */
export function NoContact({ page }: { page: string | undefined }) {
  const text = useText()
  const { pathname } = useLocation()
  return (
    <Banner level="warning">
      <p>{text('webapp.certification.noContact')}</p>
      {page && (
        <Link className="text-button" to={page} state={wayBackTo(pathname)}>
          {text('webapp.certification.addContact')}
        </Link>
      )}
    </Banner>
  )
}
