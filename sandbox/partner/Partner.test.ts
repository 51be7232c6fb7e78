import { expect, test } from 'vitest'
import { partnerControls } from './controls.ts'
import { Partner } from './Partner.ts'

const header = {
  appVersion: '2.0',
  apiVersion: '1',
  os: 'android',
  language: 'zh',
  timestamp: 1_551_686_400_000,
  device: 'test',
  token: '',
  brand: 'xiaomi:4',
  btcAddress: '',
  btsAccount: '',
}
const versions = { marketDataVersion: 1, btsAssetVersion: 1, appPlusVersion: 1 }

function ask(partner: Partner, path: string, request: object) {
  return partner.answer({ method: 'POST', path: `/v2${path}`, query: {}, headers: {}, body: JSON.stringify(request) })
    ?.body
}

test('tells the versions of its lists, with the lists', () => {
  const partner = new Partner()
  partnerControls(partner).setVersions({ btsAssetVersion: 9 })
  expect(ask(partner, '/config/init', { header, body: versions })).toMatchObject({
    code: '1',
    data: { config: { marketDataVersion: 3, btsAssetVersion: 9 }, assets: [{ assetName: 'ZORB.BTC' }, {}, {}, {}] },
  })
  expect(ask(partner, '/article/banner', { header, body: {} })).toMatchObject({
    code: '1',
    data: [{ indexImg: expect.stringMatching(/^data:image/) }, {}, {}],
  })
})

test.each([
  [{ header: { ...header, token: 'session' }, body: versions }, 'header.token'],
  [{ header: { ...header, timestamp: 1_551_686_400_789 }, body: versions }, 'whole seconds'],
  [{ header, body: { marketDataVersion: 1 } }, 'btsAssetVersion is missing'],
  [{ header }, 'body must be a record'],
])('refuses %o: %s', (request, reason) => {
  expect(ask(new Partner(), '/config/init', request)).toMatchObject({ code: '0', msg: expect.stringContaining(reason) })
})
