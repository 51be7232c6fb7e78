import { Head } from '@ui/Head'
import { Logo } from '@ui/Logo'
import { Screen } from '@ui/Screen'
import { TilePicture } from '@ui/TilePicture'
import {
  ChartCandlestick,
  CircleCheckBig,
  FileLock2,
  Languages,
  Link2,
  LockKeyhole,
  type LucideIcon,
  Receipt,
  Smartphone,
  Waypoints,
} from 'lucide-react'
import type { ReactNode } from 'react'
import styles from './AboutUs.module.css'
import { useText } from './text'

/** The product and what it is good at. */
export default function AboutUs() {
  const text = useText()
  return (
    <Screen flush className={styles['page']}>
      <Head tiled className={styles['product']}>
        <Logo />
        <p>{text('webapp.account.aboutUs.version')}</p>
      </Head>
      <Section title={text('webapp.account.aboutUs.companyDetail')}>
        <p>{text('webapp.account.aboutUs.companyDetail2')}</p>
        <p>{text('webapp.account.aboutUs.companyDetail3')}</p>
      </Section>
      <Section title={text('webapp.account.aboutUs.characteristic')}>
        <ul>
          <Point Icon={Smartphone}>{text('webapp.account.aboutUs.characteristic1')}</Point>
          <Point Icon={Link2}>{text('webapp.account.aboutUs.characteristic2')}</Point>
          <Point Icon={Languages}>{text('webapp.account.aboutUs.characteristic3')}</Point>
        </ul>
      </Section>
      <Section title={text('webapp.account.aboutUs.advantage')}>
        <ul>
          <Point Icon={CircleCheckBig}>{text('webapp.account.aboutUs.advantage1')}</Point>
          <Point Icon={Receipt}>{text('webapp.account.aboutUs.advantage2')}</Point>
          <Point Icon={LockKeyhole}>{text('webapp.account.aboutUs.advantage3')}</Point>
          <Point Icon={FileLock2}>{text('webapp.account.aboutUs.advantage4')}</Point>
          <Point Icon={ChartCandlestick}>{text('webapp.account.aboutUs.advantage5')}</Point>
          <Point Icon={Waypoints}>{text('webapp.account.aboutUs.advantage6')}</Point>
        </ul>
      </Section>
      <Section title={text('webapp.account.aboutUs.layout1')}>
        <p>{text('webapp.account.aboutUs.layout2')}</p>
      </Section>
      <TilePicture className={styles['end']} rows={['          4', '        334', '  1  222344', '11122233344']} />
    </Screen>
  )
}

function Section({ title, children }: { title: string; children: ReactNode }) {
  return (
    <section>
      <h2 className="heading">{title}</h2>
      <TilePicture className={styles['ornament']} rows={['4321']} />
      {children}
    </section>
  )
}

function Point({ Icon, children }: { Icon: LucideIcon; children: string }) {
  return (
    <li>
      <Icon className="icon icon-disc" />
      {children}
    </li>
  )
}
