import type { app as chinese } from '../zh/app'

export const app = {
  'app.bad_address_part': '“{part}” cannot be used as a name. Please check what you typed.',
  'app.close': 'Close',
  'app.delete_item': 'Delete “{name}”',
  'app.empty': 'Nothing here yet',
  'app.language_unavailable': 'This language could not be loaded. Check your connection and try again.',
  'app.load_again': 'Load again',
  'app.load_failed': 'This could not be loaded. Check your connection and try again.',
  'app.loading': 'Loading',
  'app.service_unreachable': 'The server could not be reached. Check your connection and try again.',
  'app.service_unreadable': 'The server gave an answer that cannot be read. Please try again later.',
  'app.storage_full': 'There is no space left to save this. Free some space on your device and try again.',
  'app.storage_missing':
    'The browser does not let this app save anything. Allow it in the browser’s settings, then open the app again.',
  'app.support_chat': 'Support chat',
  btn_cancel: 'cancel',
  btn_ok: 'confirm',
  'settings.connection_error': 'The node {url} cannot be reached. The app keeps trying. Please check your network.',
  'webapp.navigation.home': 'Home',
  'webapp.navigation.investment': 'Invest',
  'webapp.navigation.mine': 'Account',
  'webapp.navigation.trade': 'Trade',
  'webapp.navigation.wallet': 'Wallet',
  'webapp.setting.changeApi': 'Change node',
} satisfies Record<keyof typeof chinese, string>
