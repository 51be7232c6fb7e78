/*
 * Messages for requests to the products, each in seven languages.
 */
import type { Text } from '../../language.ts'

/**
 * `Wallet.move` refuses with it before it changes the balance.
 */
export const balanceTooSmall: Text = {
  zh: '余额不足',
  en: 'The balance is too small.',
  hant: '餘額不足',
  jp: '残高が足りません',
  ko: '잔액이 부족합니다',
  id: 'Saldo tidak cukup',
  vn: 'Số dư không đủ',
}

/**
 * Also the answer to text that is no plain decimal, such as "-1" or "1e3", and to an amount that
 * becomes 0 when cut to the asset's decimals.
 */
export const noAmount: Text = {
  zh: '请输入大于 0 的数量',
  en: 'Enter an amount above 0.',
  hant: '請輸入大於 0 的數量',
  jp: '0 より大きい数量を入力してください',
  ko: '0보다 큰 수량을 입력해 주세요',
  id: 'Masukkan jumlah di atas 0',
  vn: 'Vui lòng nhập số lượng lớn hơn 0',
}

/**
 * `minimum` includes the coin: "0.5 BTC" gives "The minimum is 0.5 BTC."
 */
export const belowMinimum = (minimum: string): Text => ({
  zh: `数量不能低于 ${minimum}`,
  en: `The minimum is ${minimum}.`,
  hant: `數量不能低於 ${minimum}`,
  jp: `最低数量は ${minimum} です`,
  ko: `최소 수량은 ${minimum}입니다`,
  id: `Jumlah minimum adalah ${minimum}`,
  vn: `Số lượng tối thiểu là ${minimum}`,
})

export const notMultiple: Text = {
  zh: '购买数量必须是 100 的整数倍',
  en: 'The amount must be a multiple of 100.',
  hant: '購買數量必須是 100 的整數倍',
  jp: '購入数量は 100 の倍数で入力してください',
  ko: '구매 수량은 100의 배수여야 합니다',
  id: 'Jumlah harus kelipatan 100',
  vn: 'Số lượng phải là bội số của 100',
}

export const bought: Text = {
  zh: '购买成功',
  en: 'Your purchase is complete.',
  hant: '購買成功',
  jp: '購入が完了しました',
  ko: '구매가 완료되었습니다',
  id: 'Pembelian berhasil',
  vn: 'Mua thành công',
}
