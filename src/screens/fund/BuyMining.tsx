import { percentText } from '@domain/money/percentText'
import { ServiceAmount } from '@domain/products/ServiceAmount'
import { ServiceList } from '@domain/products/ServiceList'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { ButtonLink } from '@ui/ButtonLink'
import { OfferCard } from '@ui/OfferCard'
import { Screen } from '@ui/Screen'
import { type FundProduct, fundProducts } from './fundProduct'
import { settleType } from './settleType'
import { useText } from './text'

/** Fund products on sale. The page that buys one needs an account. */
export default function BuyMining() {
  const read = useServiceRead(fundProducts)
  return (
    <Screen flush>
      <ServiceList read={read}>{product => <Offer key={product.id} product={product} />}</ServiceList>
    </Screen>
  )
}

function Offer({ product }: { product: FundProduct }) {
  const text = useText()
  const { name, rate, cycle } = settleType(product.settleType)
  return (
    <OfferCard
      label={text(rate)}
      figure={percentText(product.earnValue)}
      kind={text(name)}
      terms={[
        {
          label: text('webapp.home.newComer.newComer2'),
          value: (
            <>
              <ServiceAmount amount={product.minShare} asset={product.assetName} />{' '}
              {text('webapp.home.newComer.newComer6')}
            </>
          ),
        },
        { label: text('webapp.home.newComer.closedCycle'), value: text(cycle) },
      ]}
    >
      <ButtonLink to="/financialMining" state={product}>
        {text('webapp.home.newComer.newComer7')}
      </ButtonLink>
    </OfferCard>
  )
}
