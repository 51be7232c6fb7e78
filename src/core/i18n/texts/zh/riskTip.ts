export const riskTip = {
  'zorbFunds.fundsAgreement1': '购买前请仔细阅读本须知。产品不是存款，本金和收益都没有保证。',
  'zorbFunds.fundsAgreement2': '产品页面上的收益率用来说明产品，实际收益以订单中的记录为准。',
  'zorbFunds.fundsAgreement3': '收益以数字资产计算和支付。数字资产的价格可能大幅波动，换算成法定货币后的价值可能减少。',
  'zorbFunds.fundsAgreement4': '有固定期限的产品在到期前一般不能取回。只有订单中显示“提前赎回”时，才能提前赎回。',
  'zorbFunds.fundsAgreement5': '请只投入您在整个期限内都不需要使用的资产。',
  'zorbFunds.fundsAgreement6': '充值是一笔区块链转账，确认后无法撤回。付款前请核对币种和数量。',
  'zorbFunds.fundsAgreement7': '提现和质押申请由服务方处理，所需时间可能受网络状况影响。',
  'zorbFunds.fundsAgreement8': '系统维护、网络拥堵或其他故障可能使充值、购买和赎回延迟。',
  'zorbFunds.fundsAgreement9': '请妥善保管密码和私钥。任何持有它们的人都能动用您的资产，遗失后也无法找回。',
  'zorbFunds.fundsAgreement10': '产品条件可能调整，以产品页面和公告为准。如有不明白的地方，请先不要购买。',
} as const
