import { numberedKeys } from '@core/i18n/numberedKeys'
import { riskTip } from '@core/i18n/texts/riskTip'
import { textsOf } from '@core/i18n/textsOf'
import { ArticlePage } from '@ui/ArticlePage'

const { useText } = textsOf(riskTip)
const paragraphs = numberedKeys(riskTip, 'zorbFunds.fundsAgreement')

/** What to know before buying a fund or dividend product. */
export default function RiskTip() {
  const text = useText()
  return <ArticlePage paragraphs={paragraphs.map(key => text(key))} />
}
