import type { riskTip as chinese } from '../zh/riskTip'

export const riskTip = {
  'zorbFunds.fundsAgreement1':
    '購入の前に、この注意事項をよくお読みください。商品は預金ではなく、元本も収益も保証されません。',
  'zorbFunds.fundsAgreement2':
    '商品ページの収益率は商品を説明するためのものです。実際の収益は、注文の記録をご確認ください。',
  'zorbFunds.fundsAgreement3':
    '収益はデジタル資産で計算され、支払われます。デジタル資産の価格は大きく変動することがあり、法定通貨に換算した価値が減ることもあります。',
  'zorbFunds.fundsAgreement4':
    '期間の定めがある商品は、原則として満期まで引き出せません。注文に「中途解約」が表示されているときに限り、途中で解約できます。',
  'zorbFunds.fundsAgreement5': '期間が終わるまで使う予定のない資産だけを投資してください。',
  'zorbFunds.fundsAgreement6':
    '入金はブロックチェーン上の送金で、確認後は取り消せません。支払う前に、コインと数量をご確認ください。',
  'zorbFunds.fundsAgreement7':
    '出金と担保の申請は、サービス側で処理します。かかる時間はネットワークの状況によって変わることがあります。',
  'zorbFunds.fundsAgreement8':
    'メンテナンス、ネットワークの混雑、その他の障害により、入金、購入、解約が遅れることがあります。',
  'zorbFunds.fundsAgreement9':
    'パスワードと秘密鍵は大切に保管してください。これらを持つ人は誰でもあなたの資産を動かせます。失くした場合、再発行はできません。',
  'zorbFunds.fundsAgreement10':
    '商品の条件は変更されることがあります。商品ページとお知らせの内容が適用されます。わからない点があるときは、購入をお控えください。',
} satisfies Record<keyof typeof chinese, string>
