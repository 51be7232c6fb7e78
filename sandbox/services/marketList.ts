function against(base: string, coins: readonly string[]) {
  const logo = (coin: string) => `/static/${coin.toLowerCase()}.png`
  return coins.map(coin => ({
    leftCoin: `ZORB.${coin}`,
    rightCoin: `ZORB.${base}`,
    status: '01',
    baseCoinLogo: logo(base),
    quoteCoinLogo: logo(coin),
  }))
}

/** The markets that the app offers, by tab, and when they last changed: year to second. */
export const marketList = {
  lastUpdateTime: '20190304083000',
  market: {
    Hot: against('USDT', ['BTC', 'ETH', 'ZTK', 'ETC', 'BCH']),
    USDT: against('USDT', ['BTC', 'ETH', 'ZTK', 'ETC', 'BCH', 'ZDV', 'RMC']),
    ZTK: against('ZTK', ['BTC', 'ETH']),
  },
}
