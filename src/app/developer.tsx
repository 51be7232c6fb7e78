import { IntlActions } from '@core/i18n/IntlActions'
import { isLocale, locales } from '@core/i18n/locales'
import { Dashboard } from '@screens/dashboard/Dashboard'
import { Button } from '@ui/Button'
import { AlertDialog } from '@ui/dialogs/AlertDialog'
import { askUser } from '@ui/dialogs/askUser'
import { Confirm } from '@ui/dialogs/Confirm'
import { Dialog } from '@ui/dialogs/Dialog'
import { Empty } from '@ui/Empty'
import { Checkbox } from '@ui/fields/Checkbox'
import { ChoiceList } from '@ui/fields/ChoiceList'
import { Field } from '@ui/fields/Field'
import { LongField } from '@ui/fields/LongField'
import { Segmented } from '@ui/fields/Segmented'
import { Select } from '@ui/fields/Select'
import { Head } from '@ui/Head'
import { LoadAgain } from '@ui/LoadAgain'
import { Loading } from '@ui/Loading'
import { Logo } from '@ui/Logo'
import { Banner } from '@ui/messages/Banner'
import { NotificationActions } from '@ui/messages/NotificationActions'
import { openMessage } from '@ui/messages/openMessage'
import { SafeHtml } from '@ui/messages/SafeHtml'
import { Screen } from '@ui/Screen'
import { SkeletonRows } from '@ui/SkeletonRows'
import '@ui/styles/index.css'
import { XNSelect } from '@ui/fields/XNSelect'
import { Toaster } from '@ui/messages/Toaster'
import { TextLoading } from '@ui/TextLoading'
import { useTask } from '@ui/useTask'
import { XNFullButton } from '@ui/XNFullButton'
import { KeyRound, LockKeyhole, Save } from 'lucide-react'
import { type ReactNode, StrictMode, useState } from 'react'
import { createRoot } from 'react-dom/client'
import { MemoryRouter } from 'react-router'
import { ChartDemo } from './ChartDemo'
import { LiveValues } from './LiveValues'

const KEY = 'BTS7mKq2ZtVxWc4RfN8uJpYh3LsDgE9aBvTn6XkQ5wMrC1oHyPiU'
const RELEASE_NOTES = '<ul><li>Markets load faster</li><li onclick="alert(1)"><b>ETC</b> has arrived</li></ul>'
const languages = Object.keys(locales)
  .filter(isLocale)
  .map(code => ({ value: code, label: locales[code].tag }))
const coins = ['USDT', 'ZTK', 'BTS'].map(coin => ({ value: coin, label: coin }))
const stakes = ['10', '50', '100', '200'].map(stake => ({ value: stake, label: stake }))
const wait = (ms: number) => new Promise(resolve => setTimeout(resolve, ms))

function Group({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section className="form" style={{ padding: 'var(--space-6) var(--space-4)' }}>
      <h2 className="heading">{title}</h2>
      {children}
    </section>
  )
}

function Buttons() {
  const slow = useTask(() => wait(3000))
  const failing = useTask(async () => {
    await wait(500)
    throw new Error('The node did not answer. Try again.')
  })
  return (
    <Group title="Buttons">
      <div className="actions">
        <Button>{'Cancel'}</Button>
        <Button look="primary">{'Confirm'}</Button>
        <Button disabled>{'Disabled'}</Button>
        <Button look="danger">{'Log out'}</Button>
        <Button busy>{'Busy'}</Button>
        <Button look="primary" busy>
          {'Sending'}
        </Button>
      </div>
      <p>
        <Button look="soft">{'Deposit'}</Button> <Button look="soft">{'Withdraw'}</Button>{' '}
        <Button look="soft" busy>
          {'Redeem'}
        </Button>
      </p>
      <div className="head actions" data-ground="ink" style={{ marginInline: 'calc(-1 * var(--space-4))' }}>
        <Button>{'Withdraw'}</Button>
        <Button look="primary">{'Deposit'}</Button>
        <Button look="buy">{'Buy'}</Button>
        <Button look="sell">{'Sell'}</Button>
      </div>
      <Button look="primary" wide busy={slow.busy} onClick={slow.run}>
        {'Three seconds of work'}
      </Button>
      <Button wide busy={failing.busy} onClick={failing.run}>
        {'Work that fails'}
      </Button>
      {failing.error && <Banner level="error">{failing.error}</Banner>}
    </Group>
  )
}

function Fields() {
  const [value, setValue] = useState('')
  const [amount, setAmount] = useState('2,500')
  const [coin, setCoin] = useState('USDT')
  const [stake, setStake] = useState('50')
  return (
    <Group title="Fields">
      <Field label="Memo" aside="may stay empty" placeholder="What it is for" value={value} onValue={setValue} />
      <Field
        label="Password"
        type="password"
        icon={<LockKeyhole className="icon" />}
        error="This password is wrong"
        value="correct horse"
        onValue={() => {}}
      />
      <Field
        look="money"
        label="Amount"
        aside={
          <>
            {'Balance: '}
            <button type="button" onClick={() => setAmount('12,480.3521')}>
              {'12,480.3521 USDT'}
            </button>
          </>
        }
        after={<Select label="Asset" options={coins} value={coin} onChoose={setCoin} />}
        value={amount}
        onValue={setAmount}
      />
      <Field label="Fee" after="ZTK" value="0.0213" hint="Taken from the balance" />
      <LongField label="Public key" value={KEY} />
      <XNSelect
        label="Paying account"
        value={coin}
        data={coins.map(({ value, label }) => ({ text: label, value }))}
        onChoose={item => setCoin(item.value)}
      />
      <XNSelect
        label="Present wallet"
        value="savings-of-lin-wei"
        data={[
          { text: 'savings-of-lin-wei', value: 'savings-of-lin-wei' },
          { text: 'daily', value: 'daily' },
        ]}
        isDelete
        onDeleteItem={item => openMessage(item.text)}
      />
      <Segmented label="Stake" options={stakes} value={stake} onChoose={setStake} />
      <Checkbox defaultChecked>{'I have written down my password'}</Checkbox>
    </Group>
  )
}

function Messages() {
  return (
    <Group title="Messages">
      <Banner>{'Once confirmed it is written into the chain and cannot be taken back'}</Banner>
      <Banner level="warning">{'The price has moved since you typed it'}</Banner>
      <Banner level="error">{'The balance does not cover the fee: 0.0213 ZTK'}</Banner>
      <div className="actions">
        <Button onClick={() => NotificationActions.success('The payment is in block 48,210,377')}>{'Success'}</Button>
        <Button onClick={() => NotificationActions.error('Not enough USDT')}>{'Error'}</Button>
        <Button
          onClick={() =>
            NotificationActions.warning({ message: { html: '<b>Maintenance</b> at 3:00<img src=x onerror=alert(1)>' } })
          }
        >
          {'Markup'}
        </Button>
        <Button
          onClick={() => NotificationActions.addNotification({ message: 'I stay', level: 'info', autoDismiss: 0 })}
        >
          {'Stays until closed'}
        </Button>
      </div>
      <Button wide onClick={() => openMessage('Copied')}>
        {'One short word'}
      </Button>
    </Group>
  )
}

function Dialogs() {
  const [open, setOpen] = useState<'sheet' | 'alert' | 'forced' | 'keys'>()
  const [password, setPassword] = useState('')
  const [error, setError] = useState<string>()
  const close = () => setOpen(undefined)
  const ask = async () => {
    const answer = await askUser('Notice', 'Delete the wallet “savings”?')
    NotificationActions.info(answer ? 'Yes' : 'No')
  }
  return (
    <Group title="Dialogs">
      <div className="actions">
        <Button onClick={() => setOpen('alert')}>{'Alert'}</Button>
        <Button onClick={() => setOpen('sheet')}>{'Sheet with a form'}</Button>
        <Button onClick={() => setOpen('forced')}>{'Forced'}</Button>
        <Button onClick={() => setOpen('keys')}>{'Long sheet'}</Button>
      </div>
      <Button wide onClick={ask}>
        {'Ask the user'}
      </Button>
      <Dialog
        open={open === 'sheet'}
        title="Unlock the wallet"
        onClose={close}
        outsideClose
        onSubmit={() => setError('This password is wrong')}
      >
        <Field
          label="Password"
          type="password"
          icon={<LockKeyhole className="icon" />}
          error={error}
          value={password}
          onValue={text => {
            setPassword(text)
            setError(undefined)
          }}
          autoFocus
        />
        <Button type="submit" look="primary" wide>
          {'Unlock'}
        </Button>
        <Button wide onClick={ask}>
          {'Ask on top'}
        </Button>
      </Dialog>
      <Dialog open={open === 'keys'} title="Keys" onClose={close}>
        <div className="form">
          {['Owner', 'Active', 'Memo', 'Owner, old', 'Active, old', 'Memo, old'].map(label => (
            <LongField key={label} label={label} value={KEY} />
          ))}
        </div>
      </Dialog>
      <AlertDialog
        open={open === 'alert'}
        title="Redeem this order?"
        action={[
          { label: 'Redeem', run: close },
          { label: 'Cancel', run: close },
        ]}
      />
      <AlertDialog open={open === 'forced'} title="New version" action={[{ label: 'Update', run: close }]}>
        <SafeHtml html={RELEASE_NOTES} />
      </AlertDialog>
    </Group>
  )
}

function Lists() {
  const [language, setLanguage] = useState('vn')
  return (
    <>
      <Group title="Links and choices">{null}</Group>
      <ul className="menu-list">
        <XNFullButton label="Import a key" icon={<KeyRound className="icon" />} />
        <XNFullButton label="Back up" icon={<Save className="icon" />} />
      </ul>
      <ul className="menu-list">
        <XNFullButton label="Without a picture" />
      </ul>
      <ChoiceList
        rows={[
          { value: 'vn', label: 'Tiếng Việt', picture: <Flag colour="#da251d" />, lang: 'vi' },
          { value: 'id', label: 'Bahasa Indonesia', picture: <Flag colour="#ce1126" />, lang: 'id' },
        ]}
        chosen={language}
        onChoose={setLanguage}
      />
    </>
  )
}

function Flag({ colour }: { colour: string }) {
  return (
    <svg viewBox="0 0 24 16" aria-hidden="true">
      <path fill={colour} d="M0 0h24v16H0z" />
    </svg>
  )
}

/** Every component in every state. Only the development server shows it. */
function Components() {
  const [language, setLanguage] = useState<(typeof languages)[number]['value']>('zh')
  return (
    <div className="app" lang={locales[language].tag}>
      <Toaster />
      <Head tiled className="actions" style={{ alignItems: 'center' }}>
        <span style={{ display: 'grid', width: '0.8rem' }}>
          <Logo />
        </span>
        <Select
          label="Language"
          options={languages}
          value={language}
          onChoose={code => {
            setLanguage(code)
            void IntlActions.switchLocale(code)
          }}
        />
      </Head>
      <Screen flush>
        <Buttons />
        <Fields />
        <Messages />
        <Dialogs />
        <Lists />
        <Group title="Chart">
          <ChartDemo />
        </Group>
        <Group title="Live values">
          <LiveValues />
        </Group>
        <MemoryRouter>
          <Dashboard linkedAccounts={['harbor-7', 'pebble-3', 'zorb-registrar']} />
        </MemoryRouter>
        <Group title="Waiting">
          <p>
            {'Sending '}
            <TextLoading />
          </p>
          <div style={{ display: 'flex', height: '2.4rem' }}>
            <Loading />
          </div>
        </Group>
        <SkeletonRows rows={3} />
        <Group title="Nothing and wrong">
          <Empty />
          <Empty tile="bad">
            <p>{'Your network does not reach the server'}</p>
          </Empty>
          <LoadAgain onRetry={() => openMessage('Again')} />
        </Group>
      </Screen>
      <Confirm />
    </div>
  )
}

const root = document.getElementById('root')
if (root) {
  createRoot(root).render(
    <StrictMode>
      <Components />
    </StrictMode>,
  )
}
