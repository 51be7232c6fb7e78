import type { app as chinese } from '../zh/app'

export const app = {
  'app.bad_address_part': '「{part}」不能作為名稱使用，請檢查您的輸入。',
  'app.close': '關閉',
  'app.delete_item': '刪除「{name}」',
  'app.empty': '暫無資料',
  'app.language_unavailable': '無法載入該語言，請檢查網路後重試。',
  'app.load_again': '重新載入',
  'app.load_failed': '載入失敗，請檢查網路後重試。',
  'app.loading': '載入中',
  'app.service_unreachable': '無法連線到伺服器，請檢查網路後重試。',
  'app.service_unreadable': '伺服器的回覆無法識別，請稍後重試。',
  'app.storage_full': '裝置儲存空間不足，無法儲存。請清理空間後重試。',
  'app.storage_missing': '瀏覽器不允許本應用程式儲存資料。請在瀏覽器設定中允許，然後重新開啟。',
  'app.support_chat': '線上客服',
  btn_cancel: '取消',
  btn_ok: '確認',
} satisfies Record<keyof typeof chinese, string>
