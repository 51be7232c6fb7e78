import type { Text } from '../../language.ts'

export const paidIn: Text = {
  zh: '充值',
  en: 'Deposit',
  hant: '充值',
  jp: '入金',
  ko: '입금',
  id: 'Deposit',
  vn: 'Nạp',
}

export const paidOut: Text = {
  zh: '提现',
  en: 'Withdrawal',
  hant: '提現',
  jp: '出金',
  ko: '출금',
  id: 'Penarikan',
  vn: 'Rút',
}

export const purchase: Text = {
  zh: '购买理财',
  en: 'Purchase',
  hant: '購買理財',
  jp: '商品の購入',
  ko: '상품 구매',
  id: 'Pembelian',
  vn: 'Mua sản phẩm',
}

export const redemption: Text = {
  zh: '赎回',
  en: 'Redemption',
  hant: '贖回',
  jp: '償還',
  ko: '환매',
  id: 'Pencairan',
  vn: 'Tất toán',
}

export const cannotRedeem: Text = {
  zh: '该订单现在不能赎回',
  en: 'This order cannot be redeemed now.',
  hant: '該訂單現在不能贖回',
  jp: 'この注文は現在償還できません',
  ko: '이 주문은 지금 환매할 수 없습니다',
  id: 'Pesanan ini belum bisa dicairkan',
  vn: 'Hiện chưa thể tất toán lệnh này',
}

export const underReview: Text = {
  zh: '申请已提交，请等待审核',
  en: 'Your application has been received and is being reviewed.',
  hant: '申請已提交，請等待審核',
  jp: '申請を受け付けました。審査をお待ちください',
  ko: '신청이 접수되어 심사 중입니다',
  id: 'Pengajuan Anda sudah diterima dan sedang ditinjau',
  vn: 'Yêu cầu của quý khách đã được tiếp nhận và đang được xét duyệt',
}
