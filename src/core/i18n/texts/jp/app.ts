import type { app as chinese } from '../zh/app'

export const app = {
  'app.back': '戻る',
  'app.bad_address_part': '「{part}」は名前として使えません。入力内容をご確認ください。',
  'app.close': '閉じる',
  'app.delete_item': '「{name}」を削除',
  'app.empty': 'データはまだありません',
  'app.language_unavailable': 'この言語を読み込めませんでした。通信状況を確認して、もう一度お試しください。',
  'app.load_again': '再読み込み',
  'app.load_failed': '読み込めませんでした。通信状況を確認して、もう一度お試しください。',
  'app.loading': '読み込み中',
  'app.network_error': 'ネットワークエラーが発生しました。しばらくしてからもう一度お試しください。',
  'app.network_error_reason':
    '考えられる原因：現在のネットワークからサーバーに接続できません。別のネットワークに切り替えてお試しください。',
  'app.no_price': 'なし',
  'app.service_unreachable': 'サーバーに接続できませんでした。通信状況を確認して、もう一度お試しください。',
  'app.service_unreadable': 'サーバーの応答を読み取れませんでした。しばらくしてからもう一度お試しください。',
  'app.storage_full': '空き容量が足りないため保存できませんでした。容量を空けてから、もう一度お試しください。',
  'app.storage_missing':
    'ブラウザーがこのアプリのデータ保存を許可していません。ブラウザーの設定で許可してから、開き直してください。',
  'app.support_chat': 'サポートチャット',
  'app.version_address': 'ダウンロード先',
  'app.version_copy_failed': '自動でコピーできませんでした。アドレスを選択してコピーし、ブラウザで開いてください。',
  'app.version_number': 'バージョン: {version}',
  'app.version_open_address': 'コピーしたダウンロード先をブラウザで開いてください',
  'app.version_title': 'バージョンアップ',
  'app.version_update': '更新',
  btn_cancel: 'キャンセル',
  btn_ok: '確認',
  'settings.connection_error':
    'ノード {url} に接続できません。自動的に再試行しています。ネットワークを確認してください。',
  'webapp.navigation.home': 'ホーム',
  'webapp.navigation.investment': '投資',
  'webapp.navigation.mine': 'マイページ',
  'webapp.navigation.trade': '取引',
  'webapp.navigation.wallet': 'ウォレット',
  'webapp.setting.changeApi': 'ノードを変更',
} satisfies Record<keyof typeof chinese, string>
