import { Checkbox } from '@ui/fields/Checkbox'
import { useId } from 'react'
import styles from './Kvq.module.css'
import { type KvqCoin, kvqCoins } from './partnerGateway'

interface CoinChoiceProps {
  label: string
  coin: KvqCoin
  onChoose(coin: KvqCoin): void
}

/** The coin outside the chain that KVQ is exchanged with. */
export function CoinChoice({ label, coin, onChoose }: CoinChoiceProps) {
  const group = useId()
  return (
    <fieldset className={styles['coins']} aria-label={label}>
      <span>{label}</span>
      {kvqCoins.map(choice => (
        <Checkbox key={choice} type="radio" name={group} checked={choice === coin} onChange={() => onChoose(choice)}>
          {choice}
        </Checkbox>
      ))}
    </fieldset>
  )
}
