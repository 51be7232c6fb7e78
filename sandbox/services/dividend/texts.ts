import type { Text } from '../../language.ts'

export const notOnSale: Text = {
  zh: '该产品暂未开放购买',
  en: 'This product is not on sale now.',
  hant: '該產品暫未開放購買',
  jp: 'この商品は現在販売していません',
  ko: '지금은 판매하지 않는 상품입니다',
  id: 'Produk ini sedang tidak dijual',
  vn: 'Sản phẩm này hiện chưa mở bán',
}

export const untilQuarterEnd: Text = {
  zh: '至本季度末',
  en: 'Until the end of the quarter',
  hant: '至本季度末',
  jp: '四半期末まで',
  ko: '이번 분기 말까지',
  id: 'Sampai akhir kuartal',
  vn: 'Đến hết quý này',
}
