import type { keys as chinese } from '../zh/keys'

export const keys = {
  account_active_key: '資金権限',
  account_keysview: '鍵を見る',
  account_memo_key: 'メモ鍵',
  account_owner_key: 'アカウント権限',
  account_wif_key: 'WIF形式の秘密鍵',
  'account.wif_warning':
    'WIF形式の秘密鍵を知る人は、資産を自由に動かせます。誰にも見せず、スクリーンショットも撮らないでください。',
  'keys.backup_saved': 'ファイルを保存しました：{url}',
  'keys.backup_secret':
    'このファイルを持ち、ウォレットのパスワードを知る人は、資産を自由に動かせます。ファイルはサポートを含め、誰にも送らないでください。',
  'keys.backup_sha1': 'SHA1:{sha1}',
  'keys.backup_size': '（{size} バイト）',
  'keys.current_account': '現在のアカウント：{account}',
  'keys.delete_loss':
    '秘密鍵がこの端末から削除されます。バックアップがなければ、資産は取り戻せません。古いバックアップには、その後に追加した秘密鍵は含まれません。',
  'keys.deleted': 'ウォレット {name} を削除しました',
  'keys.found_both': '秘密鍵が見つかりました：有効 {valid} 件、無効 {invalid} 件。',
  'keys.found_both_one': '秘密鍵が見つかりました：有効 {valid} 件、無効 {invalid} 件。',
  'keys.found_invalid': '無効な秘密鍵が {invalid} 件見つかりました。',
  'keys.found_invalid_one': '無効な秘密鍵が {invalid} 件見つかりました。',
  'keys.found_none': '秘密鍵が見つかりません。',
  'keys.found_valid': '有効な秘密鍵が {valid} 件見つかりました。',
  'keys.found_valid_one': '有効な秘密鍵が {valid} 件見つかりました。',
  'keys.held_elsewhere':
    'ウォレット {name} を削除しましたが、開いているこのアプリの別のページに秘密鍵が残っています。そのページを閉じると、秘密鍵も削除されます。',
  'keys.import_failed': '秘密鍵をインポートできませんでした：{reason}',
  'keys.imported': '秘密鍵を {count} 件インポートしました。',
  'keys.in_downloads': 'ダウンロードした項目をご確認ください。',
  'keys.lack_account':
    'このバックアップでは {account} を開けません。現在の秘密鍵がウォレットにないためです。このアカウントのパスワードも大切に保管してください。',
  'keys.lock_notice': 'パスワードを変更しました。ウォレットをロックします。',
  'keys.new_backup': '今すぐ新しいバックアップを作成しますか？',
  'keys.new_password_for': '{account} の新しいパスワード',
  'keys.no_account': '開いているアカウントはありません。ここでウォレットを選ぶと、そのアカウントが開きます。',
  'keys.now_of': 'この端末に {accounts} の秘密鍵があります。',
  'keys.old_void': '以前のパスワード、バックアップ、秘密鍵では、もう {account} を開けません。',
  'keys.old_void_but':
    '以前のバックアップや秘密鍵では、もう {account} を開けません。以前のパスワードで開けるのは、ウォレット {wallet} のパスワードと同じ場合だけです。',
  'keys.open_later': '秘密鍵のアカウントを開くには、「{page}」でウォレットを選んでください。',
  'keys.open_none':
    'このウォレットの秘密鍵で開けるアカウントは現在ありません。アカウントのパスワードを変更した場合は、新しいパスワードでログインしてください。',
  'keys.opens': '開けるアカウント：{accounts}',
  'keys.password_back_up':
    '{account} のパスワードを変更しました。以前のバックアップではもう開けないため、「{page}」で新しいバックアップを作成してください',
  'keys.password_changed': '{account} のパスワードを変更しました。以前のバックアップではもう開けません',
  'keys.password_note':
    'ウォレット {wallet} には {account} の秘密鍵があります。新しい秘密鍵も保存するには、求められたときにウォレットのパスワードを入力してください。',
  'keys.password_use': 'この端末の秘密鍵を保護します',
  'keys.switched': 'ウォレット {name} に切り替えました',
  'keys.unlock_notice': '新しいパスワードでロックを解除してください。',
  'keys.waiting':
    'まだインポートされていません。すべてインポートするには、ここに秘密鍵を 1 件だけ残して、もう一度「確認」を押してください。',
  'keys.write_down': '新しいパスワードを書き留めてください。誰にも復元できません。',
  wallet_accountPrivateKey: 'アカウントの秘密鍵',
  wallet_accountPrivateKey_ph: 'アカウントの秘密鍵を入力',
  wallet_backup_download: 'ダウンロード',
  wallet_backupDescription:
    '下のボタンで拡張子 .bin のバックアップファイルを作成します。ファイルはウォレットのパスワードで暗号化され、このウォレットのすべての秘密鍵を含みます。ウォレットの復元や、別のパソコンやブラウザへの移行に使えます。',
  wallet_confirmDelete: 'このウォレットを削除しますか？',
  wallet_createCatch: 'ウォレットを作成できませんでした:{err}',
  wallet_importBackup_invalidFormat: 'バックアップファイルの形式が正しくありません',
  wallet_importBackup_name: 'ウォレット名',
  wallet_importBackup_name_ph: '新しいウォレット名を入力',
  wallet_importBackup_ok: '復元する',
  wallet_importBackup_reset: 'やり直す',
  wallet_importBackup_success: 'ウォレットを正常にインポートしました{name}',
  wallet_importBackupDes: '以前バックアップした .bin ファイルを選んでウォレットを復元します。',
  wallet_importKey_imported: 'この秘密鍵はすでにウォレットにあります',
  wallet_mustBeLTM: '手数料を支払うアカウントは終身会員である必要があります。',
  wallet_selectAccount: '支払うアカウント',
  wallet_selectAccount_ph: 'アカウントを選択',
  wallet_selectFile: 'ウォレットファイルを選択',
} satisfies Record<keyof typeof chinese, string>
