import type { keys as chinese } from '../zh/keys'

export const keys = {
  'keys.lack_account':
    'このバックアップでは {account} を開けません。現在の秘密鍵がウォレットにないためです。このアカウントのパスワードも大切に保管してください。',
  'keys.new_backup': '今すぐ新しいバックアップを作成しますか？',
  'keys.old_void': '以前のパスワードとバックアップでは、もう {account} を開けません。',
  'keys.open_none':
    'このバックアップの秘密鍵で開けるアカウントは現在ありません。バックアップの後にアカウントのパスワードを変更した場合は、新しいパスワードでログインしてください。',
  'keys.opens': '開けるアカウント：{accounts}',
  'keys.password_note':
    'ウォレット {wallet} には {account} の秘密鍵があります。新しい秘密鍵も保存するには、求められたときにウォレットのパスワードを入力してください。',
  'keys.waiting':
    'まだインポートされていません。すべてインポートするには、ここに秘密鍵を 1 件だけ残して、もう一度確認してください。',
  wallet_backupDescription:
    '下のボタンで拡張子 .bin のバックアップファイルを作成します。ファイルはウォレットのパスワードで暗号化され、このウォレットのすべての秘密鍵を含みます。ウォレットの復元や、別のパソコンやブラウザへの移行に使えます。',
  wallet_importBackup_invalidFormat: 'バックアップファイルの形式が正しくありません',
  wallet_importBackup_name: 'ウォレット名',
  wallet_importBackup_name_ph: '新しいウォレット名を入力',
  wallet_importBackup_ok: '復元する',
  wallet_importBackup_reset: 'やり直す',
  wallet_importBackup_success: 'ウォレットを正常にインポートしました{name}',
  wallet_importBackupDes: '以前バックアップした .bin ファイルを選んでウォレットを復元します。',
  wallet_selectFile: 'ウォレットファイルを選択',
} satisfies Record<keyof typeof chinese, string>
