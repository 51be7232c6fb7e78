import type { Chain } from '../chain/Chain.ts'
import { DepositAddresses } from '../desk/DepositAddresses.ts'
import { languageOf } from '../language.ts'
import type { Reply, ServicePeer, ServiceRequest, Surroundings } from '../peers.ts'
import type { Quotes } from '../quotes/Quotes.ts'
import { errorText } from '../UserError.ts'
import { accountEndpoints } from './accountEndpoints.ts'
import { Codes } from './Codes.ts'
import { Cards } from './card/Cards.ts'
import { cardEndpoints } from './card/cardEndpoints.ts'
import { certificationEndpoints } from './certification/certificationEndpoints.ts'
import { Photos } from './certification/Photos.ts'
import { photoEndpoints } from './certification/photoEndpoints.ts'
import { codeEndpoints } from './codeEndpoints.ts'
import { Dividends } from './dividend/Dividends.ts'
import { dividendEndpoints } from './dividend/dividendEndpoints.ts'
import type { Endpoints, Office } from './endpoint.ts'
import { FlashWallet } from './flash/FlashWallet.ts'
import { flashEndpoints } from './flash/flashEndpoints.ts'
import { SwapPeriods } from './flash/SwapPeriods.ts'
import { earningsEndpoints } from './fund/earningsEndpoints.ts'
import { Fund } from './fund/Fund.ts'
import { fundEndpoints } from './fund/fundEndpoints.ts'
import { Pledges } from './fund/Pledges.ts'
import { Game } from './game/Game.ts'
import { gameEndpoints } from './game/gameEndpoints.ts'
import { GameWallet } from './gameWallet/GameWallet.ts'
import { gameWalletEndpoints } from './gameWallet/gameWalletEndpoints.ts'
import { gatewayEndpoints } from './gateway/gatewayEndpoints.ts'
import { homeEndpoints } from './home/homeEndpoints.ts'
import { invitationEndpoints } from './invitations/invitationEndpoints.ts'
import { listEndpoints } from './listEndpoints.ts'
import { marketEndpoints } from './marketEndpoints.ts'
import { members } from './members.ts'
import { Pictures } from './Pictures.ts'
import { Refusal } from './Refusal.ts'
import { Sessions } from './Sessions.ts'
import { isForm, verify } from './verify.ts'

const endpoints: Endpoints = {
  ...listEndpoints,
  ...accountEndpoints,
  ...codeEndpoints,
  ...photoEndpoints,
  ...cardEndpoints,
  ...certificationEndpoints,
  ...invitationEndpoints,
  ...marketEndpoints,
  ...homeEndpoints,
  ...gatewayEndpoints,
  ...fundEndpoints,
  ...earningsEndpoints,
  ...gameEndpoints,
  ...gameWalletEndpoints,
  ...flashEndpoints,
  ...dividendEndpoints,
}

/** The maker's services. */
export class Services implements ServicePeer {
  readonly office: Office

  constructor(world: Pick<Surroundings, 'clock' | 'random'> & { readonly chain: Chain; readonly quotes: Quotes }) {
    const fund = new Fund(world.clock)
    const flashWallet = new FlashWallet(world.clock)
    this.office = {
      clock: world.clock,
      chain: world.chain,
      members: new Map(Object.entries(members)),
      sessions: new Sessions(world),
      codes: new Codes(world),
      pictures: new Pictures(world.random),
      photos: new Photos(),
      cards: new Cards(world.clock),
      withdrawalMemos: [],
      depositAddresses: new DepositAddresses(),
      deposits: [],
      payouts: [],
      productPayouts: [],
      fund,
      pledges: new Pledges(world.clock, fund),
      game: new Game(world.clock, world.quotes.price),
      gameWallet: new GameWallet(world.clock),
      flashWallet,
      swapPeriods: new SwapPeriods(),
      dividends: new Dividends(world.clock, flashWallet),
    }
  }

  answer(request: ServiceRequest): Reply | undefined {
    const place = `${isForm(request) ? 'FORM' : request.method} ${request.path}`
    const endpoint = endpoints[place] ?? endpoints[place.replace(/[^/]*$/, '*')]
    if (!endpoint) return undefined
    const language = languageOf(request)
    try {
      const call = verify(request, endpoint, this.office)
      if ('file' in endpoint) return endpoint.file(call, this.office)
      const data = endpoint.answer(call, this.office)
      return result('1', endpoint.msg?.[language] ?? '', data)
    } catch (error) {
      const { code, data } = error instanceof Refusal ? error : { code: '0', data: null }
      return result(code, errorText(error, language), data)
    }
  }

  refuse(text: string): Reply {
    return result('0', text, null)
  }
}

/** The services report success and failure in `code`; the status is 200 for both. */
function result(code: string, msg: string, data: unknown): Reply {
  return { status: 200, body: { code, msg, data } }
}
