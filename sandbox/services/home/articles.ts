/*
 * Holds the announcements of the home page as fixed data, each with its title and description in
 * seven languages. The list endpoint sends ids and titles in the order of the array, and a second
 * endpoint finds one article by its id and sends the description with a publishing time. Ages are
 * kept instead of dates, so the times move along with the clock of the services.
 */
import type { Text } from '../../language.ts'

/**
 * Both texts carry all the languages, and the endpoints pick one by the request's language. A new
 * article therefore needs each translation of its title and its description.
 */
interface Article {
  /**
   * Must be unique, since the lookup stops at the first match. It is also the last part of the
   * article's path, as in "/api/sysArticle/1046".
   */
  readonly id: number
  /**
   * Counted back from the moment of the request: 20 puts the article on the day before, or early
   * on the same day if it is read after 20:00.
   */
  readonly hoursAgo: number
  /**
   * Sent in the list, whereas the description is sent when the article itself is read.
   */
  readonly title: Text
  /** Plain text: markup in it is shown as it is written. */
  readonly description: Text
}

/**
 * Newest first, by hand: nothing sorts the list by `hoursAgo`, so a new article belongs at the
 * top. The minimums for ETC are written into the text and do not follow the trade pairs. The tests
 * name article 1046 by its id, its Japanese title and the "<b>" in its description.
 */
export const articles: readonly Article[] = [
  {
    id: 1047,
    hoursAgo: 20,
    title: {
      zh: '关于节点升级期间暂停充值的公告',
      en: 'Deposits are paused during the node upgrade',
      hant: '關於節點升級期間暫停充值的公告',
      jp: 'ノードのアップグレードに伴う入金停止のお知らせ',
      ko: '노드 업그레이드 중 입금 일시 중단 안내',
      id: 'Deposit dihentikan sementara selama peningkatan node',
      vn: 'Tạm dừng nạp trong thời gian nâng cấp nút mạng',
    },
    description: {
      zh: '尊敬的用户：\n\n为提升网络稳定性，我们将于明日 02:00 至 06:00 升级节点。升级期间暂停充值，交易与转账不受影响。\n\n升级期间转入的资产，将在升级完成后自动到账，无需重复操作。',
      en: 'Dear user,\n\nTo keep the network stable, we upgrade our nodes tomorrow from 02:00 to 06:00. Deposits are paused until then. Trading and transfers are not affected.\n\nCoins that you send during the upgrade are credited when it is finished. There is no need to send them again.',
      hant: '尊敬的用戶：\n\n為提升網路穩定性，我們將於明日 02:00 至 06:00 升級節點。升級期間暫停充值，交易與轉帳不受影響。\n\n升級期間轉入的資產，將在升級完成後自動到帳，無需重複操作。',
      jp: 'お客様各位\n\nネットワークの安定性を高めるため、明日 02:00 から 06:00 までノードをアップグレードします。その間は入金を停止します。取引と送金には影響ありません。\n\nアップグレード中に送られた資産は、完了後に自動で反映されます。もう一度送る必要はありません。',
      ko: '고객님께\n\n네트워크 안정성을 높이기 위해 내일 02:00부터 06:00까지 노드를 업그레이드합니다. 이 시간 동안 입금이 중단되며, 거래와 송금에는 영향이 없습니다.\n\n업그레이드 중에 보낸 자산은 완료 후 자동으로 입금됩니다. 다시 보내실 필요가 없습니다.',
      id: 'Pengguna yang terhormat,\n\nAgar jaringan lebih stabil, kami meningkatkan node besok pukul 02.00 sampai 06.00. Selama itu deposit dihentikan sementara. Perdagangan dan transfer tidak terganggu.\n\nAset yang dikirim selama peningkatan akan masuk otomatis setelah selesai. Tidak perlu mengirim ulang.',
      vn: 'Kính gửi quý khách,\n\nĐể mạng ổn định hơn, chúng tôi nâng cấp các nút từ 02:00 đến 06:00 ngày mai. Trong thời gian này việc nạp tạm dừng. Giao dịch và chuyển tiền không bị ảnh hưởng.\n\nTài sản gửi trong lúc nâng cấp sẽ tự động được ghi có sau khi hoàn tất. Quý khách không cần gửi lại.',
    },
  },
  {
    id: 1046,
    hoursAgo: 91,
    title: {
      zh: '关于新增 ETC 充值与提现的公告',
      en: 'ETC can now be deposited and withdrawn',
      hant: '關於新增 ETC 充值與提現的公告',
      jp: 'ETC の入金と出金に対応しました',
      ko: 'ETC 입출금 지원 안내',
      id: 'ETC kini bisa dideposit dan ditarik',
      vn: 'Đã có thể nạp và rút ETC',
    },
    description: {
      zh: '现已支持 ETC 充值与提现。\n\n<b>最低充值：</b>0.5 ETC\n<b>最低提现：</b>1 ETC',
      en: 'Deposits and withdrawals of ETC are open.\n\n<b>Minimum deposit:</b> 0.5 ETC\n<b>Minimum withdrawal:</b> 1 ETC',
      hant: '現已支援 ETC 充值與提現。\n\n<b>最低充值：</b>0.5 ETC\n<b>最低提現：</b>1 ETC',
      jp: 'ETC の入金と出金が利用できます。\n\n<b>最低入金額：</b>0.5 ETC\n<b>最低出金額：</b>1 ETC',
      ko: 'ETC를 입금하고 출금할 수 있습니다.\n\n<b>최소 입금:</b> 0.5 ETC\n<b>최소 출금:</b> 1 ETC',
      id: 'Deposit dan penarikan ETC sudah dibuka.\n\n<b>Deposit minimum:</b> 0.5 ETC\n<b>Penarikan minimum:</b> 1 ETC',
      vn: 'Đã mở nạp và rút ETC.\n\n<b>Nạp tối thiểu:</b> 0.5 ETC\n<b>Rút tối thiểu:</b> 1 ETC',
    },
  },
  {
    id: 1042,
    hoursAgo: 260,
    title: {
      zh: '谨防假冒客服',
      en: 'Beware of false support staff',
      hant: '謹防假冒客服',
      jp: '偽のサポート担当者にご注意ください',
      ko: '고객센터 사칭에 주의하세요',
      id: 'Waspadai petugas layanan palsu',
      vn: 'Cảnh giác với nhân viên hỗ trợ giả mạo',
    },
    description: {
      zh: '工作人员不会向您索要密码、私钥或验证码，也不会要求您向任何账户转账。',
      en: 'Our staff never ask for your password, private keys or codes, and never ask you to send money to an account.',
      hant: '工作人員不會向您索取密碼、私鑰或驗證碼，也不會要求您向任何帳戶轉帳。',
      jp: '担当者がパスワード、秘密鍵、認証コードをお尋ねすることはありません。送金をお願いすることもありません。',
      ko: '직원은 비밀번호, 개인 키, 인증 코드를 묻지 않으며, 어떤 계정으로도 송금을 요구하지 않습니다.',
      id: 'Petugas kami tidak pernah meminta kata sandi, kunci privat, atau kode verifikasi, dan tidak pernah meminta Anda mentransfer ke akun mana pun.',
      vn: 'Nhân viên của chúng tôi không bao giờ hỏi mật khẩu, khóa riêng hay mã xác minh, và không bao giờ yêu cầu quý khách chuyển tiền.',
    },
  },
]
