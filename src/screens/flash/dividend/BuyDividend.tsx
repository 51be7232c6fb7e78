import { ServiceAmount } from '@domain/products/ServiceAmount'
import { ServiceList } from '@domain/products/ServiceList'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { Button } from '@ui/Button'
import { ButtonLink } from '@ui/ButtonLink'
import { OfferCard } from '@ui/OfferCard'
import { Screen } from '@ui/Screen'
import { useText } from '../text'
import { type DividendProduct, dividendProducts, isOnSale } from './dividendProduct'
import { earningsName } from './earningsName'

/** The dividend products. The page that buys one needs an account. */
export default function BuyDividend() {
  const read = useServiceRead(dividendProducts)
  return (
    <Screen flush>
      <ServiceList read={read}>{product => <Offer key={product.id} product={product} />}</ServiceList>
    </Screen>
  )
}

function Offer({ product }: { product: DividendProduct }) {
  const text = useText()
  const { productAlias: kind, earningsType, buyMinAmount, redeemMethod } = product
  const buy = text('webapp.zdvDividend.goBuy')
  return (
    <OfferCard
      label={text('webapp.zdvDividend.investAmount')}
      figure={
        <>
          <ServiceAmount amount={buyMinAmount} asset="ZDV" />
          <small> {text('zorbFunds.start')}</small>
        </>
      }
      kind={{ '01': text('webapp.zdvDividend.type1'), '02': text('webapp.zdvDividend.type2') }[kind] ?? ''}
      terms={[
        { label: text('webapp.zdvDividend.incomeType'), value: earningsName(earningsType) },
        { label: text('webapp.zdvDividend.closedPeriod'), value: text('webapp.zdvDividend.content1') },
        {
          label: text('webapp.zdvDividend.redemptionMethod'),
          value: redeemMethod === '01' && text('zorbFunds.redemptionOnTime'),
        },
        ...(kind === '01'
          ? [{ label: text('webapp.zdvDividend.buyTime'), value: text('webapp.zdvDividend.content2') }]
          : []),
      ]}
    >
      {isOnSale(product) ? (
        <ButtonLink to="/account/buyDiConfirm" state={product}>
          {buy}
        </ButtonLink>
      ) : (
        <Button disabled>{buy}</Button>
      )}
    </OfferCard>
  )
}
