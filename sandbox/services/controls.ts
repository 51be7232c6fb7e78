import type { Controls } from '../peers.ts'
import { cardNumber } from './card/Cards.ts'
import type { PeriodWish } from './flash/SwapPeriods.ts'
import type { Services } from './Services.ts'

/** What tests and developers can do to the services. */
export function serviceControls({ office }: Services) {
  const { cards, codes, depositAddresses, members, pictures, sessions, gameWallet, swapPeriods } = office
  return {
    /** Sets whether the account's logins take a code. */
    wantCode: ({ account, wanted = true }: { account: string; wanted?: boolean }) => {
      members.set(account, { ...members.get(account), wantsCode: wanted })
    },
    /** Decides an application for certification. 3: certified, 1: under review, 0: refused. */
    setRealName: ({ account, flag }: { account: string; flag: number }) => {
      members.set(account, { ...members.get(account), realNameFlag: flag })
    },
    /** Returns the account's last application for certification. */
    application: ({ account }: { account: string }) => members.get(account)?.application,
    /** Sets the codes of the account's card as `Cards` describes them. Returns the printed number. */
    setCard: ({ account, ...codes }: { account: string; application?: string; holder?: string; card?: string }) => {
      cards.change(account, codes)
      return cardNumber(account)
    },
    endSession: ({ account }: { account: string }) => sessions.end(account),
    /** All verification codes that were sent, newest last. */
    inbox: ({ receiver }: { receiver?: string } = {}) =>
      codes.inbox.filter(message => receiver === undefined || message.receiver === receiver),
    /** Pays coins from outside the chain into a deposit address. */
    payIn: ({ address, amount }: { address: string; amount: number }) => depositAddresses.payIn(address, amount),
    /** The digits of the newest picture. */
    pictureText: () => pictures.newest,
    /** What the game wallet allows: "02" nothing in, "03" nothing out, "04" neither, "01" both. */
    setTransferStatus: ({ status }: { status: string }) => {
      gameWallet.transferStatus = status
    },
    /** Begins the next swap period of an asset of the flash exchange, after ending the running one. */
    beginPeriod: (wish: PeriodWish) => swapPeriods.begin(wish),
    /** Ends the swap period of an asset. The next one begins with `beginPeriod`. */
    endPeriod: ({ symbol }: { symbol: string }) => swapPeriods.end(symbol),
  } satisfies Controls
}
