import { missingReason } from '@domain/services/requests/missingReason'
import { ReadAgainButton } from '@domain/services/requests/ReadAgain'
import { useServiceRead } from '@domain/services/requests/useServiceRead'
import { Button } from '@ui/Button'
import { ButtonLink } from '@ui/ButtonLink'
import { ButtonText } from '@ui/ButtonText'
import { CopyButton } from '@ui/CopyButton'
import { copyWithNotice } from '@ui/copyWithNotice'
import { Digits } from '@ui/Digits'
import { Field } from '@ui/fields/Field'
import { LongField } from '@ui/fields/LongField'
import { Head } from '@ui/Head'
import { Screen } from '@ui/Screen'
import { TilePicture } from '@ui/TilePicture'
import { Coins, Send, UserRoundPlus } from 'lucide-react'
import styles from './InviteToRebate.module.css'
import { invitationLink, shareCode, team } from './invitation'
import { useText } from './text'

const steps = [
  { label: 'webapp.account.invite.flow2', Icon: Send },
  { label: 'webapp.account.invite.flow3', Icon: UserRoundPlus },
  { label: 'webapp.account.invite.flow4', Icon: Coins },
] as const

/** The user's team, and the code and link that invite others to it. */
export default function InviteToRebate({ account: btsAccount }: { account: string }) {
  const text = useText()
  const { data: { teamNum } = { teamNum: '--' } } = useServiceRead(team, { btsAccount })
  const { data: code = '', loading, outcome, reload } = useServiceRead(shareCode, { btsAccount })
  const link = code && invitationLink(code)
  const isMissing = !code && !loading
  return (
    <Screen flush>
      <Head className={styles['banner']}>
        <div>
          <h2>{text('webapp.account.invite.banner1')}</h2>
          <p>
            {text('webapp.account.invite.banner2')}{' '}
            <strong className="amount">
              <Digits>{teamNum}</Digits>
            </strong>
          </p>
        </div>
        <TilePicture rows={['4', '33', '222']} />
      </Head>
      <div className={styles['page']}>
        <section>
          <h2 className="heading">{text('webapp.account.invite.flow1')}</h2>
          <ol className={styles['flow']}>
            {steps.map(({ label, Icon }) => (
              <li key={label}>
                <Icon className="icon icon-disc" />
                {text(label)}
              </li>
            ))}
          </ol>
        </section>
        <section className={styles['join']}>
          <div>
            <h2 className="heading">{text('webapp.account.invite.join1')}</h2>
            <p>{text('webapp.account.invite.join2')}</p>
          </div>
          <ButtonText>{text('webapp.account.invite.join3')}</ButtonText>
        </section>
        <Field
          label={text('webapp.account.invite.copy1')}
          value={code}
          error={isMissing ? missingReason(outcome) : undefined}
          after={isMissing ? <ReadAgainButton {...{ outcome, reload }} /> : <CopyButton value={code} />}
        />
        <LongField hideLabel label={text('webapp.account.invite.link')} value={link} />
        <div className="actions">
          <ButtonLink to="/share">{text('webapp.account.invite.poster1')}</ButtonLink>
          <Button look="primary" disabled={!code} onClick={() => copyWithNotice(link)}>
            {text('webapp.account.invite.poster2')}
          </Button>
        </div>
      </div>
    </Screen>
  )
}
