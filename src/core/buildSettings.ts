/**
 * What a build may set. An address is absolute, or a path on the page's own origin.
 * Only these names get into the build, and its content policy is made from them. `config.ts` alone reads their values.
 */
export interface BuildSettings {
  /** The maker's web site: the root of the coins' pictures, which lie under "/static/". */
  readonly VITE_WEB_SITE?: string
  /** Where this app is served for browsers: invitation links lead there. */
  readonly VITE_MOBILE_SITE?: string
  /** The maker's services. */
  readonly VITE_SERVICE_ROOT?: string
  /** The partner's exchange gateway. */
  readonly VITE_PARTNER_ROOT?: string
  /** The partner's configuration calls, if they lie elsewhere than under "/v2" of its gateway. */
  readonly VITE_PARTNER_API?: string
  /** The service that registers new chain accounts. */
  readonly VITE_FAUCET?: string
  /** The market data of an exchange, for the bars of the game's chart. */
  readonly VITE_PRICE_QUOTES?: string
  /** The exchange's websocket, for the live price. */
  readonly VITE_PRICE_STREAM?: string
  /** A page with the support chat. Without one there is no chat. */
  readonly VITE_SUPPORT_CHAT?: string
  /**
   * The chain nodes' websocket addresses, separated by commas, in the order of `nodes`. An empty entry leaves out its
   * node.
   */
  readonly VITE_NODES?: string
  /** The id of the chain that the nodes serve. */
  readonly VITE_CHAIN_ID?: string
  /** The public key that secure service requests are encrypted to. */
  readonly VITE_SERVICE_MEMO_KEY?: string
  /** The time zone of the times that the services and the partner send, such as "+08:00". */
  readonly VITE_SERVICE_UTC_OFFSET?: string
  /** Prefix of the symbols of test assets. Empty: there are none. */
  readonly VITE_TEST_PREFIX?: string
  /** The account of the developers' page for encrypted memos, and its memo key. Empty: none. */
  readonly VITE_TEST_ACCOUNT?: string
  readonly VITE_TEST_ACCOUNT_MEMO_KEY?: string
}

const address = /^(https?:\/)?\//
/** An address without a slash at its end: the app appends paths that begin with one. */
const root = /^(https?:\/)?\/.*[^/]$/
const socketAddress = /^(wss?:\/)?\//
const publicKey = /^[A-Z]+[1-9A-HJ-NP-Za-km-z]{50}$/
const any = /^/

/** What a value, or each of the nodes' addresses, has to look like. The compiler refuses a missing name. */
const patterns: Readonly<Record<keyof BuildSettings, RegExp>> = {
  VITE_WEB_SITE: root,
  VITE_MOBILE_SITE: root,
  VITE_SERVICE_ROOT: root,
  VITE_PARTNER_ROOT: root,
  VITE_PARTNER_API: root,
  VITE_FAUCET: root,
  VITE_PRICE_QUOTES: root,
  VITE_PRICE_STREAM: socketAddress,
  VITE_SUPPORT_CHAT: address,
  VITE_NODES: socketAddress,
  VITE_CHAIN_ID: /^[0-9a-f]{64}$/,
  VITE_SERVICE_MEMO_KEY: publicKey,
  VITE_SERVICE_UTC_OFFSET: /^(Z|[+-]\d\d:\d\d)$/,
  VITE_TEST_PREFIX: any,
  VITE_TEST_ACCOUNT: any,
  VITE_TEST_ACCOUNT_MEMO_KEY: publicKey,
}

/** Whether a build with these settings talks to the sandbox's services, not to real ones. */
export function isForSandbox({ VITE_SERVICE_ROOT, VITE_WEB_SITE, VITE_NODES }: BuildSettings): boolean {
  // Nodes elsewhere serve a real chain. Its services can lie on the page's own origin.
  return !(VITE_SERVICE_ROOT || VITE_WEB_SITE || VITE_NODES?.includes('://'))
}

/** The addresses that lie on the page's own origin by default, where only the sandbox answers. */
const peers = [
  'VITE_NODES',
  'VITE_WEB_SITE',
  'VITE_PARTNER_ROOT',
  'VITE_FAUCET',
  'VITE_PRICE_QUOTES',
  'VITE_PRICE_STREAM',
] as const

/** Returns the addresses that a build for real services lacks. */
export function missingPeers(settings: BuildSettings): readonly string[] {
  return isForSandbox(settings) ? [] : peers.filter(name => settings[name] === undefined)
}

/** Returns the settings in an environment, and nothing else of it. Throws if one is missing that a build needs, or cannot work. */
export function readBuildSettings(environment: Readonly<Record<string, string>>): BuildSettings {
  const settings: BuildSettings = Object.fromEntries(Object.entries(environment).filter(([name]) => name in patterns))
  for (const [name, pattern] of Object.entries(patterns)) {
    const value = environment[name] ?? ''
    const values = name === 'VITE_NODES' ? value.split(',').map(node => node.trim()) : [value]
    // Without the value, which can be a private key in the wrong place: build logs are stored.
    if (values.some(entry => entry && !pattern.test(entry)))
      throw new Error(`${name} has a value that cannot work: see "Settings" in README.md.`)
  }
  // The default key is public with its private half.
  if (!isForSandbox(settings) && !settings.VITE_SERVICE_MEMO_KEY)
    throw new Error('VITE_SERVICE_MEMO_KEY is missing: set the public key that real services can decrypt.')
  return settings
}
