/** The newest app for each kind of phone. `updateFlag` "01" forces the update. */
const versions = {
  '01': {
    version: '1.1.5',
    versionContent: '<p>The first release.</p>',
    downloadUrl: 'https://zorb-tessel.example/ios',
    updateFlag: '02',
  },
  '02': {
    version: '1.1.5',
    versionContent: '<p>The first release.</p>',
    downloadUrl: 'https://zorb-tessel.example/android',
    updateFlag: '02',
  },
} as const

export function appVersion(deviceOS: string | undefined) {
  return deviceOS === '01' || deviceOS === '02' ? versions[deviceOS] : undefined
}
