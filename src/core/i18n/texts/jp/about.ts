import type { about as chinese } from '../zh/about'

export const about = {
  'webapp.account.aboutUs.advantage': '安心のしくみ',
  'webapp.account.aboutUs.advantage1': '送金前に内容を確認',
  'webapp.account.aboutUs.advantage2': '手数料を事前に表示',
  'webapp.account.aboutUs.advantage3': '自動でロック',
  'webapp.account.aboutUs.advantage4': '暗号化して保存',
  'webapp.account.aboutUs.advantage5': '最新の価格',
  'webapp.account.aboutUs.advantage6': 'ノードを自動で切替',
  'webapp.account.aboutUs.characteristic': '特徴',
  'webapp.account.aboutUs.characteristic1': '鍵は端末の中だけ',
  'webapp.account.aboutUs.characteristic2': 'チェーン上で約定',
  'webapp.account.aboutUs.characteristic3': '7つの言語',
  'webapp.account.aboutUs.companyDetail': '私たちの取り組み',
  'webapp.account.aboutUs.companyDetail2':
    'Zorb Tessel は、スマートフォンのウォレットであり、パブリックブロックチェーンの取引アプリです。資産の保管、送金、取引、そしてプラットフォームの商品を、1つのアプリで利用できます。',
  'webapp.account.aboutUs.companyDetail3':
    'アカウント、送金、注文はブロックチェーンに記録され、誰でも確かめられます。署名に使う秘密鍵は、あなたの端末の中だけにあります。',
  'webapp.account.aboutUs.layout1': '1つのアカウントですべて',
  'webapp.account.aboutUs.layout2':
    'ウォレット、取引、ファンド、値動き予想、フラッシュ交換、配当、デビットカードは同じアカウントにつながり、資産を相互に移せます。',
  'webapp.account.aboutUs.version': 'ブロックチェーンのウォレット',
  'webapp.home.digInfo.detail1':
    '<h3>ご注意</h3><ul><li>注文は<b>約定してから</b>数えられます。取り消した分は対象外です。</li><li>収益は日々の取引と収入によって変わり、<b>保証されません</b>。</li><li>取引にはリスクがあります。マイニングだけを目的に取引しないでください。</li></ul>',
  'webapp.home.digInfo.digInfo2': '取引がマイニング',
  'webapp.home.digInfo.digInfo3': '市場で買ったり売ったりするだけで、約定した注文がその日のマイニングに数えられます。',
  'webapp.home.digInfo.digInfo4': '毎日集計',
  'webapp.home.digInfo.digInfo5':
    'プラットフォームは毎日マイニング収益を集計し、結果をホームとマイニング還元のレポートに表示します。',
  'webapp.home.digInfo.digInfo6': '自分の収益を見る',
  'webapp.home.digInfo.digInfo7': 'アカウントの「収益」に、受け取った収益がすべて並びます。',
  'webapp.login.aboutWallet1': 'ウォレットのしくみ',
  'webapp.login.aboutWallet2':
    'アカウントは公開のブロックチェーンに記録され、その資産は鍵で管理されます。鍵はアカウント名とパスワードから端末の中で計算され、パスワードも秘密鍵も端末の外に出ません。資産を動かせるのは、パスワードを知っている人だけです。',
  'webapp.login.aboutWallet3':
    'そのため、パスワードを再発行できる人はいません。忘れてしまうと、アカウントの資産は二度と動かせなくなります。パスワードは書き留めて安全な場所に保管し、サポートを名乗る人も含め、誰にも教えないでください。',
} satisfies Record<keyof typeof chinese, string>
