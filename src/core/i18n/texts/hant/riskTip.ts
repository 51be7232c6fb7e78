import type { riskTip as chinese } from '../zh/riskTip'

export const riskTip = {
  'zorbFunds.fundsAgreement1': '購買前請仔細閱讀本須知。產品不是存款，本金和收益都沒有保證。',
  'zorbFunds.fundsAgreement2': '產品頁面上的收益率用來說明產品，實際收益以訂單中的記錄為準。',
  'zorbFunds.fundsAgreement3': '收益以數位資產計算和支付。數位資產的價格可能大幅波動，換算成法定貨幣後的價值可能減少。',
  'zorbFunds.fundsAgreement4': '有固定期限的產品在到期前一般不能取回。只有訂單中顯示「提前贖回」時，才能提前贖回。',
  'zorbFunds.fundsAgreement5': '請只投入您在整個期限內都不需要使用的資產。',
  'zorbFunds.fundsAgreement6': '充值是一筆區塊鏈轉帳，確認後無法撤回。付款前請核對幣種和數量。',
  'zorbFunds.fundsAgreement7': '提現和質押申請由服務方處理，所需時間可能受網絡狀況影響。',
  'zorbFunds.fundsAgreement8': '系統維護、網絡壅塞或其他故障可能使充值、購買和贖回延遲。',
  'zorbFunds.fundsAgreement9': '請妥善保管密碼和私鑰。任何持有它們的人都能動用您的資產，遺失後也無法找回。',
  'zorbFunds.fundsAgreement10': '產品條件可能調整，以產品頁面和公告為準。如有不明白的地方，請先不要購買。',
} satisfies Record<keyof typeof chinese, string>
