import { ChainStore } from '@chainlib/chain/cache/ChainStore'
import type { ChainAccount } from '@chainlib/chain/objects'
import { Apis } from '@chainlib-ws'
import { nodes } from '@core/config'
import { AccountName } from '@domain/live/AccountName'
import { FormattedAsset } from '@domain/live/FormattedAsset'
import { FormattedPrice } from '@domain/live/FormattedPrice'
import { useAccount, useChainObjects } from '@domain/live/useChainObject'
import { Field } from '@ui/fields/Field'
import { SkeletonRows } from '@ui/SkeletonRows'
import { useEffect, useState } from 'react'

/** What the developers' page shows of the sandbox's chain. */
export function LiveValues() {
  const [name, setName] = useState('marble-21')
  const account = useAccount(name)
  useEffect(() => {
    const { init_promise } = Apis.open(nodes[0]?.url)
    init_promise?.then(() => ChainStore.resetCache()).catch(console.error)
    return () => void Apis.close()
  }, [])
  return (
    <>
      <Field label="Account" value={name} onValue={setName} error={account === null ? 'No such account' : undefined} />
      {account === undefined && <SkeletonRows rows={3} />}
      {account && <Balances of={account} />}
      <p>
        <FormattedPrice base_asset="ZORB.USDT" base_amount={1_189_000} quote_asset="BTS" quote_amount={10_000_000} />
      </p>
    </>
  )
}

function Balances({ of: { id, balances } }: { of: ChainAccount }) {
  const objects = useChainObjects(Object.values(balances))
  return (
    <ul>
      <li>
        <AccountName account={id} />
      </li>
      {Object.keys(balances).map((asset, index) => (
        <li key={asset}>
          <FormattedAsset amount={String(objects[index]?.['balance'] ?? 0)} asset={asset} />
        </li>
      ))}
    </ul>
  )
}
