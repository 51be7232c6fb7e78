import type { keys as chinese } from '../zh/keys'

export const keys = {
  'keys.lack_account':
    'This backup does not open {account}: the wallet lacks its current keys. Keep that account’s password safe too.',
  'keys.new_backup': 'Make a new backup now?',
  'keys.old_void': 'The old password and earlier backups no longer open {account}.',
  'keys.open_none':
    'No key in this backup opens an account now. If an account’s password was changed after the backup was made, log in with the new password.',
  'keys.opens': 'Accounts it opens: {accounts}',
  'keys.password_note':
    'The wallet {wallet} has keys of {account}. To give it the new ones too, enter the wallet’s password when asked.',
  'keys.waiting': 'Nothing is imported yet. To import them all, leave only one key here and confirm again.',
  wallet_backupDescription:
    'Click the button below to generate a backup file with the extension. Bin. This file is encrypted with your wallet password and contains all the private keys in this wallet. It can be used to restore your wallet or move it to a different computer / browser.',
  wallet_importBackup_invalidFormat: 'file content format does not match',
  wallet_importBackup_name: 'Wallet name',
  wallet_importBackup_name_ph: 'Please enter a new wallet name',
  wallet_importBackup_ok: 'confirm recovery',
  wallet_importBackup_reset: 'reset',
  wallet_importBackup_success: 'successfully imported wallet {name}',
  wallet_importBackupDes: 'restore the wallet by selecting the. Bin file that was previously backed up. ',
  wallet_selectFile: 'Select wallet file',
} satisfies Record<keyof typeof chinese, string>
