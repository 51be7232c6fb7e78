/** Opens the current wallet of a chain. Does nothing when it is open. */
export function openWallet(_chainId: string): Promise<void> {
  throw new Error('openWallet')
}

/** `load` runs whenever another wallet has been opened, and after each new connection. */
export function onWalletOpened(_load: () => Promise<void>): void {}

/** Runs what `onWalletOpened` was given. Called by the connection; a load that fails is logged. */
export function walletOpened(): Promise<void> {
  throw new Error('walletOpened')
}
