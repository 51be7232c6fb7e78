import type { about as chinese } from '../zh/about'

export const about = {
  'webapp.account.aboutUs.advantage': 'What protects you',
  'webapp.account.aboutUs.advantage1': 'Every payment confirmed first',
  'webapp.account.aboutUs.advantage2': 'Fees shown beforehand',
  'webapp.account.aboutUs.advantage3': 'Locks by itself',
  'webapp.account.aboutUs.advantage4': 'Encrypted backups',
  'webapp.account.aboutUs.advantage5': 'Live prices',
  'webapp.account.aboutUs.advantage6': 'Finds a working node',
  'webapp.account.aboutUs.characteristic': 'Features',
  'webapp.account.aboutUs.characteristic1': 'Keys stay on your phone',
  'webapp.account.aboutUs.characteristic2': 'Trades on the chain',
  'webapp.account.aboutUs.characteristic3': 'Seven languages',
  'webapp.account.aboutUs.companyDetail': 'What we do',
  'webapp.account.aboutUs.companyDetail2':
    'Zorb Tessel is a wallet for your phone and a trading client for a public blockchain. In one app you keep your coins, send them, trade them and use the products of the platform.',
  'webapp.account.aboutUs.companyDetail3':
    'Your account, your transfers and your orders are written into the blockchain, where anyone can check them. The private keys that sign them are on your phone alone.',
  'webapp.account.aboutUs.layout1': 'One account for everything',
  'webapp.account.aboutUs.layout2':
    'Wallet, trading, funds, price game, flash exchange, dividends and debit card all belong to the same account, and you can move coins between them.',
  'webapp.account.aboutUs.version': 'A wallet for a public blockchain',
  'webapp.home.digInfo.detail1':
    '<h3>Please note</h3><ul><li>An order counts once it is <b>filled</b>. What you cancel does not count.</li><li>Earnings change with each day’s trades and income. They are <b>not guaranteed</b>.</li><li>Trading carries risks of its own. Do not trade for the mining alone.</li></ul>',
  'webapp.home.digInfo.digInfo2': 'Trading is mining',
  'webapp.home.digInfo.digInfo3':
    'You buy and sell in the markets as usual. Every filled order counts towards the mining of that day.',
  'webapp.home.digInfo.digInfo4': 'Settled every day',
  'webapp.home.digInfo.digInfo5':
    'The platform adds up the mining earnings each day. The home page and the report on mining returns show the result.',
  'webapp.home.digInfo.digInfo6': 'See what you have earned',
  'webapp.home.digInfo.digInfo7': '“My earnings” in your account lists everything that you have received.',
  'webapp.login.aboutWallet1': 'How your wallet works',
  'webapp.login.aboutWallet2':
    'Your account stands on a public blockchain, and keys control what it holds. Your phone works the keys out from your account name and your password; neither the password nor a private key ever leaves it. Only someone who knows the password can spend what the account holds.',
  'webapp.login.aboutWallet3':
    'This also means that nobody can recover your password. If you lose it, what the account holds is out of reach for good. Write the password down, keep it in a safe place, and tell it to nobody, not even to people who say they are from customer service.',
} satisfies Record<keyof typeof chinese, string>
