/** What the services know about an account. */
export interface Member {
  /** Mobile number with "+", without blanks. */
  readonly userMobile?: string
  readonly emailAddress?: string
  /** 3: certified, 1: under review. */
  readonly realNameFlag?: number
  /** The last application for certification. */
  readonly application?: Readonly<Record<string, string>>
  /** The account whose share code this one was registered with. */
  readonly invitedBy?: string
  /** Whether a login takes a code from the phone or the mailbox. */
  readonly wantsCode?: boolean
}

/** By account name. Other accounts have bound nothing. */
export const members: Readonly<Record<string, Member>> = {
  'harbor-7': { userMobile: '+8613800427741', emailAddress: 'lin@harbor.example', realNameFlag: 3 },
  'marble-21': {
    userMobile: '+8613900816605',
    emailAddress: 'marble@quarry.example',
    wantsCode: true,
    invitedBy: 'harbor-7',
  },
  'pebble-3': { emailAddress: 'pebble@shore.example', realNameFlag: 1, invitedBy: 'harbor-7' },
  'brook-8': { userMobile: '+8613700551208', realNameFlag: 3 },
}
