import type { about as chinese } from '../zh/about'

export const about = {
  'webapp.account.aboutUs.advantage': '使用時的保障',
  'webapp.account.aboutUs.advantage1': '付款前逐項確認',
  'webapp.account.aboutUs.advantage2': '手續費事先可見',
  'webapp.account.aboutUs.advantage3': '自動鎖定錢包',
  'webapp.account.aboutUs.advantage4': '加密備份',
  'webapp.account.aboutUs.advantage5': '即時行情',
  'webapp.account.aboutUs.advantage6': '自動切換節點',
  'webapp.account.aboutUs.characteristic': '產品特點',
  'webapp.account.aboutUs.characteristic1': '私鑰只在手機裡',
  'webapp.account.aboutUs.characteristic2': '鏈上成交',
  'webapp.account.aboutUs.characteristic3': '七種語言',
  'webapp.account.aboutUs.companyDetail': '我們做什麼',
  'webapp.account.aboutUs.companyDetail2':
    'Zorb Tessel 是一款手機錢包，也是公有區塊鏈的交易客戶端。在一個應用程式裡，您可以保管資產、轉帳、交易，並使用平台的各項產品。',
  'webapp.account.aboutUs.companyDetail3':
    '您的帳戶、轉帳和訂單都記錄在區塊鏈上，人人可以查驗。簽署它們的私鑰只在您的手機裡。',
  'webapp.account.aboutUs.layout1': '一個帳戶，各項產品',
  'webapp.account.aboutUs.layout2':
    '錢包、交易、理財、競猜、閃兌、分紅和借記卡都連著同一個帳戶，資產可以在它們之間轉入轉出。',
  'webapp.account.aboutUs.version': '公鏈錢包與交易',
  'webapp.home.digInfo.detail1':
    '<h3>請注意</h3><ul><li>掛單<b>成交後</b>才計入，撤銷的部分不計入。</li><li>收益隨每天的成交和平台收入變化，<b>沒有保證</b>。</li><li>交易本身有風險，請不要只為挖礦而交易。</li></ul>',
  'webapp.home.digInfo.digInfo2': '成交就是挖礦',
  'webapp.home.digInfo.digInfo3': '您在市場上買入或賣出，每筆成交都會計入當天的挖礦。',
  'webapp.home.digInfo.digInfo4': '每日結算',
  'webapp.home.digInfo.digInfo5': '平台每天統計挖礦收益，結果顯示在首頁和挖礦返還的報表裡。',
  'webapp.home.digInfo.digInfo6': '查看我的收益',
  'webapp.home.digInfo.digInfo7': '「我的」裡的「我的收益」列出您得到的每一筆。',
  'webapp.login.aboutWallet1': '您的錢包如何運作',
  'webapp.login.aboutWallet2':
    '您的帳戶記錄在公開的區塊鏈上，帳戶裡的資產由密鑰掌管。密鑰由帳戶名稱和密碼在本機算出，密碼和私鑰都不會離開手機。只有知道密碼的人，才能動用這些資產。',
  'webapp.login.aboutWallet3':
    '因此，也沒有人能替您找回密碼：忘記密碼，就再也無法動用帳戶裡的資產。請把密碼抄寫下來，存放在安全的地方，不要告訴任何人，包括自稱客服的人。',
} satisfies Record<keyof typeof chinese, string>
