export const markets = [
  { baseAsset: 'ZORB.USDT', quoteAsset: 'ZORB.BTC' },
  { baseAsset: 'ZORB.USDT', quoteAsset: 'ZORB.ETH' },
]

export const assets = ['ZORB.BTC', 'ZORB.ETH', 'ZORB.ETC', 'ZORB.BCH'].map(assetName => ({ assetName }))

export const banners = ['#17624f', '#2f4b7c', '#8a5a2b'].map((colour, index) => ({
  id: index + 1,
  indexImg: `data:image/svg+xml,${encodeURIComponent(banner(colour))}`,
}))

function banner(colour: string): string {
  const waves = [60, 100, 140].map(y => `<path d="M0 ${y}q75-50 150 0t150 0 150 0 150 0v240H0z" fill="#fff2"/>`)
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 600 240"><rect width="600" height="240" fill="${colour}"/>${waves.join('')}</svg>`
}
