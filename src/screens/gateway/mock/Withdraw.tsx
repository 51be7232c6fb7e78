import { FeeField } from '@domain/paying/FeeField'
import { useTransferForm } from '@domain/paying/useTransferForm'
import { Button } from '@ui/Button'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { Screen } from '@ui/Screen'
import { useState } from 'react'

const figures = [
  { label: '网关手续费：', value: '0.5%' },
  { label: '预计到账数量：', value: '0.992BTS' },
]

/** A sketch of a withdrawal with fixed figures. Only the fee of a transfer is real. It sends nothing. */
export default function Withdraw() {
  const form = useTransferForm()
  const [address, setAddress] = useState('')
  const [amount, setAmount] = useState('')
  return (
    <Screen>
      <Form onSubmit={() => {}}>
        <p>{'可用余额：0 DRV.ETC'}</p>
        <Field label="收款地址" hideLabel placeholder="收款地址" value={address} onValue={setAddress} />
        <Field label="数量" hideLabel placeholder="数量" value={amount} onValue={setAmount} />
        <FeeField form={form} />
        <dl>
          {figures.map(({ label, value }) => (
            <div key={label} className="row">
              <dt>{label}</dt>
              <dd>{value}</dd>
            </div>
          ))}
        </dl>
        <Button look="primary" wide>
          {'下一步'}
        </Button>
      </Form>
    </Screen>
  )
}
