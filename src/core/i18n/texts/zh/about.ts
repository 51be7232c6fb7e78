export const about = {
  'webapp.account.aboutUs.advantage': '使用时的保障',
  'webapp.account.aboutUs.advantage1': '付款前逐项确认',
  'webapp.account.aboutUs.advantage2': '手续费事先可见',
  'webapp.account.aboutUs.advantage3': '自动锁定钱包',
  'webapp.account.aboutUs.advantage4': '加密备份',
  'webapp.account.aboutUs.advantage5': '实时行情',
  'webapp.account.aboutUs.advantage6': '自动切换节点',
  'webapp.account.aboutUs.characteristic': '产品特点',
  'webapp.account.aboutUs.characteristic1': '私钥只在手机里',
  'webapp.account.aboutUs.characteristic2': '链上成交',
  'webapp.account.aboutUs.characteristic3': '七种语言',
  'webapp.account.aboutUs.companyDetail': '我们做什么',
  'webapp.account.aboutUs.companyDetail2':
    'Zorb Tessel 是一款手机钱包，也是公有区块链的交易客户端。在一个应用里，您可以保管资产、转账、交易，并使用平台的各项产品。',
  'webapp.account.aboutUs.companyDetail3':
    '您的账户、转账和订单都记录在区块链上，人人可以查验。签署它们的私钥只在您的手机里。',
  'webapp.account.aboutUs.layout1': '一个账户，各项产品',
  'webapp.account.aboutUs.layout2':
    '钱包、交易、理财、竞猜、闪兑、分红和借记卡都连着同一个账户，资产可以在它们之间转入转出。',
  'webapp.account.aboutUs.version': '公链钱包与交易',
  'webapp.home.digInfo.detail1':
    '<h3>请注意</h3><ul><li>挂单<b>成交后</b>才计入，撤销的部分不计入。</li><li>收益随每天的成交和平台收入变化，<b>没有保证</b>。</li><li>交易本身有风险，请不要只为挖矿而交易。</li></ul>',
  'webapp.home.digInfo.digInfo2': '成交就是挖矿',
  'webapp.home.digInfo.digInfo3': '您在市场上买入或卖出，每笔成交都会计入当天的挖矿。',
  'webapp.home.digInfo.digInfo4': '每日结算',
  'webapp.home.digInfo.digInfo5': '平台每天统计挖矿收益，结果显示在首页和挖矿返还的报表里。',
  'webapp.home.digInfo.digInfo6': '查看我的收益',
  'webapp.home.digInfo.digInfo7': '“我的”里的“我的收益”列出您得到的每一笔。',
  'webapp.login.aboutWallet1': '您的钱包如何运作',
  'webapp.login.aboutWallet2':
    '您的账户记录在公开的区块链上，账户里的资产由密钥掌管。密钥由账户名和密码在本机算出，密码和私钥都不会离开手机。只有知道密码的人，才能动用这些资产。',
  'webapp.login.aboutWallet3':
    '因此，也没有人能替您找回密码：忘记密码，就再也无法动用账户里的资产。请把密码抄写下来，存放在安全的地方，不要告诉任何人，包括自称客服的人。',
} as const
