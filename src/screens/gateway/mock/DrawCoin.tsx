import { BackBar } from '@ui/BackBar'
import { Button } from '@ui/Button'
import { Field } from '@ui/fields/Field'
import { Form } from '@ui/fields/Form'
import { Screen } from '@ui/Screen'
import { useState } from 'react'

const notes = [
  '1、最小提币数量为：100USDT。',
  '2、请务必确认电脑及浏览安全，防止信息被篡改或泄露。',
  '3、请勿向USDT地址充任何非（USDT）资产, 否则资产将不可找回。',
  '4、所有提币到账需要一定时限，请耐心等待。',
]

/** A sketch of a withdrawal with fixed figures. It sends nothing. */
export default function DrawCoin() {
  const [amount, setAmount] = useState('')
  const [address, setAddress] = useState('')
  return (
    <>
      <BackBar title="提币" />
      <Screen>
        <Form onSubmit={() => {}}>
          <dl>
            <div className="row">
              <dt>{'提币币种：USDT'}</dt>
              <dd>{'可用金额：6899.00 USDT'}</dd>
            </div>
          </dl>
          <Field label="提币数量" placeholder="提币数量" after="USDT" value={amount} onValue={setAmount} />
          <Field label="手续费" placeholder="手续费" after="USDT" value="" />
          <Field label="提币地址" value={address} onValue={setAddress} />
          <Button look="primary" wide>
            {'确认提币'}
          </Button>
          <div className="notes">
            <p>
              <strong>{'提币说明'}</strong>
            </p>
            {notes.map(note => (
              <p key={note}>{note}</p>
            ))}
          </div>
        </Form>
      </Screen>
    </>
  )
}
