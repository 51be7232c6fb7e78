import { numberedKeys } from '@core/i18n/numberedKeys'
import { agreement } from '@core/i18n/texts/agreement'
import { textsOf } from '@core/i18n/textsOf'
import { ArticlePage } from '@ui/ArticlePage'

const { useText } = textsOf(agreement)
const paragraphs = numberedKeys(agreement, 'zorbFunds.assetsAgreement')

/** The agreement on product accounts and on the products that are bought with them. */
export default function Agreement() {
  const text = useText()
  return <ArticlePage paragraphs={[text('zorbFunds.assetsAgreementTitle'), ...paragraphs.map(key => text(key))]} />
}
