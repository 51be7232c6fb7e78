import type { agreement as chinese } from '../zh/agreement'

export const agreement = {
  'zorbFunds.assetsAgreement1':
    'この契約は、お客様と商品を運営するサービス（以下「サービス」）との取り決めです。商品アカウントと、それを使って購入するすべての商品に適用されます。',
  'zorbFunds.assetsAgreement2':
    '「確認しました」にチェックを入れて購入を送信すると、この契約に同意したことになります。同意されない場合は、購入しないでください。',
  'zorbFunds.assetsAgreement3': '1. アカウント',
  'zorbFunds.assetsAgreement4':
    '商品アカウントはサービスが管理します。お客様のブロックチェーンアカウントとは別のものです。',
  'zorbFunds.assetsAgreement5':
    '商品アカウントは、ログインに使うブロックチェーンアカウントに属します。他の人に譲ることはできません。',
  'zorbFunds.assetsAgreement6':
    'お客様は、入金する資産を使う権利があること、お住まいの地域の法律でこうした商品の購入が認められていることを確認します。',
  'zorbFunds.assetsAgreement7':
    'パスワード、秘密鍵、認証コードは大切に保管してください。これらを使った操作は、お客様ご本人の操作とみなされます。',
  'zorbFunds.assetsAgreement8': '2. 入金',
  'zorbFunds.assetsAgreement9':
    '入金は、お客様のブロックチェーンアカウントからサービスのアカウントへの送金です。ネットワーク手数料は、確認の前に表示されます。',
  'zorbFunds.assetsAgreement10': '送金が確認されると、サービスがその数量を商品アカウントに記帳します。',
  'zorbFunds.assetsAgreement11': '商品アカウントで受け取れるのは、入金画面に表示される資産だけです。',
  'zorbFunds.assetsAgreement12': 'ブロックチェーンに書き込まれた送金は取り消せません。',
  'zorbFunds.assetsAgreement13': '3. 購入',
  'zorbFunds.assetsAgreement14': '各商品の収益率、最低数量、期間は、商品ページに表示されます。',
  'zorbFunds.assetsAgreement15': '購入数量は 100 の倍数で、最低数量以上である必要があります。',
  'zorbFunds.assetsAgreement16': '購入すると注文が作成され、その数量が商品アカウントの残高から引かれます。',
  'zorbFunds.assetsAgreement17': 'ロックされた資産で購入できる商品もあります。使える資産は購入ページに表示されます。',
  'zorbFunds.assetsAgreement18': '4. 収益',
  'zorbFunds.assetsAgreement19': 'サービスは商品の条件に従って収益を計算し、注文に記録します。',
  'zorbFunds.assetsAgreement20': '商品ページの収益率は、収益を保証するものではありません。',
  'zorbFunds.assetsAgreement21': '注文で得た収益は、注文ページでいつでも確認できます。',
  'zorbFunds.assetsAgreement22': '5. 解約',
  'zorbFunds.assetsAgreement23': '期間の定めがない商品は、いつでも解約できます。',
  'zorbFunds.assetsAgreement24':
    '期間の定めがある商品は、満期に解約されます。注文に「中途解約」が表示されているときは、満期の前でも解約できます。',
  'zorbFunds.assetsAgreement25': '解約すると、元本と収益が商品アカウントに記帳されます。',
  'zorbFunds.assetsAgreement26': '6. 担保',
  'zorbFunds.assetsAgreement27': '担保ページに表示される注文をサービスに担保として差し入れ、後で返却を申請できます。',
  'zorbFunds.assetsAgreement28': '申請はすべてサービスが審査します。審査の状況は担保ページに表示されます。',
  'zorbFunds.assetsAgreement29': '7. 出金',
  'zorbFunds.assetsAgreement30':
    '商品アカウントの利用可能な残高は、ブロックチェーンアカウントへの払い戻しを申請できます。',
  'zorbFunds.assetsAgreement31':
    '申請が受け付けられると、サービスがお客様のアカウントに支払います。ネットワークが混雑していると、着金が遅れることがあります。',
  'zorbFunds.assetsAgreement32': '8. その他',
  'zorbFunds.assetsAgreement33':
    'メンテナンス、ネットワーク障害、サービスが制御できない出来事により、サービスが中断することがあります。',
  'zorbFunds.assetsAgreement34': '商品とこの契約は変更されることがあります。お知らせの内容が適用されます。',
  'zorbFunds.assetsAgreement35': '資金明細には、商品アカウントのすべての動きが表示されます。',
  'zorbFunds.assetsAgreement36': '記録に誤りがあると思われる場合は、注文番号を添えてサポートにご連絡ください。',
  'zorbFunds.assetsAgreement37': 'この契約の一部が無効になっても、その他の部分は引き続き有効です。',
} satisfies Record<keyof typeof chinese, string>
