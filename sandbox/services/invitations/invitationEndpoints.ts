/*
 * Answers how many members an account has invited, what its share code is, and draws that code on
 * a poster.
 */
import { always, type Endpoints } from '../endpoint.ts'
import { drawPoster } from './poster.ts'
import { shareCodeOf } from './shareCode.ts'

export const invitationEndpoints: Endpoints = {
  'GET /api/btsaccount/team': {
    form: 'plain',
    // Counts direct invitations: if harbor-7 invited marble-21 and marble-21 invited another,
    // harbor-7 gets 1.
    answer: ({ account }, { members }) => ({
      teamNum: [...members.values()].filter(({ invitedBy }) => invitedBy === account).length,
    }),
  },

  'GET /api/btsaccount/shareCode': {
    form: 'plain',
    answer: ({ account }, { chain }) => shareCodeOf(chain.objects, account),
  },

  // Browsers load posters without the app's headers.
  'GET /api/share/poster': {
    form: 'bare',
    isOpen: always,
    // The account comes from the query, as no session is needed. `drawPoster` refuses unknown
    // styles before the style enters the file name.
    file({ fields }, { chain }) {
      const style = fields.text('style')
      const body = drawPoster(style, shareCodeOf(chain.objects, fields.text('btsAccount')))
      const attachment = fields.value('download') === '1' ? { attachment: `zorb-tessel-${style}.svg` } : {}
      return { status: 200, type: 'image/svg+xml', body, ...attachment }
    },
  },
}
