import { CoinIcon } from '@domain/live/CoinIcon'
import { ButtonText } from '@ui/ButtonText'
import { Field } from '@ui/fields/Field'
import { Menu, X } from 'lucide-react'
import { useState } from 'react'
import styles from './C2cForm.module.css'
import { useText } from './text'

const coins = ['USDT', 'BTC', 'ETH', 'ZTK'] as const

const sides = {
  buy: {
    price: 'webapp.c2c.buy_price',
    amount: 'webapp.c2c.buy_amount',
    total: 'webapp.c2c.need',
    action: 'webapp.c2c.buyNow',
  },
  sell: {
    price: 'webapp.c2c.sell_price',
    amount: 'webapp.c2c.sell_amount',
    total: 'webapp.c2c.equivalent',
    action: 'webapp.c2c.sellNow',
  },
} as const

const notices = [
  'webapp.c2c.notice1',
  'webapp.c2c.notice2',
  'webapp.c2c.notice3',
  'webapp.c2c.notice4',
  'webapp.c2c.notice5',
  'webapp.c2c.notice6',
] as const

export function C2cForm({ side }: { side: keyof typeof sides }) {
  const text = useText()
  const [coin, setCoin] = useState<string>('USDT')
  const [amount, setAmount] = useState('0.00')
  const [isChoosing, setChoosing] = useState(false)
  const { price, amount: amountLabel, total, action } = sides[side]
  const choose = (coin: string) => {
    setCoin(coin)
    setChoosing(false)
  }
  return (
    <div className={`form ${styles['form']}`}>
      <div className={styles['coin']}>
        <button
          type="button"
          className="icon-button"
          aria-label={text('webapp.c2c.selectCurrency')}
          aria-expanded={isChoosing}
          onClick={() => setChoosing(!isChoosing)}
        >
          {isChoosing ? <X className="icon" /> : <Menu className="icon" />}
        </button>
        <Field hideLabel label={text('webapp.c2c.selectCurrency')} value={coin} />
        <p>
          {text('webapp.c2c.canUse')} <span className="amount">{'656.000'}</span>
        </p>
      </div>
      {isChoosing && <div className={styles['veil']} />}
      <aside className={styles['coins']} data-open={isChoosing} inert={!isChoosing}>
        <h2 className="heading">{text('webapp.c2c.selectCurrency')}</h2>
        {coins.map(coin => (
          <button key={coin} type="button" onClick={() => choose(coin)}>
            <CoinIcon symbol={coin} />
            {coin}
          </button>
        ))}
      </aside>
      <Field label={text(price)} value="6.86" after="CNY" />
      <Field label={text(amountLabel)} value={amount} onValue={setAmount} after={coin} />
      <div className="row">
        <span>{text(total)}</span>
        <span className="amount">
          {'656.000'} <small>{'CNY'}</small>
        </span>
      </div>
      <ButtonText wide>{text(action)}</ButtonText>
      <section className="notes">
        <h2>
          <strong>{text('webapp.c2c.tips')}</strong>
        </h2>
        {notices.map(notice => (
          <p key={notice}>{text(notice)}</p>
        ))}
      </section>
    </div>
  )
}
