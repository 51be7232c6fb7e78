/*
 * Holds what the card endpoints tell the holder. Refusals receive the whole record of languages,
 * while the two success texts are reduced to the caller's language by the endpoint.
 */
import type { Text } from '../../language.ts'

export const alreadyApplied: Text = {
  zh: '您已申请过借记卡',
  en: 'You have already applied for a card.',
  hant: '您已申請過借記卡',
  jp: 'デビットカードはすでにお申し込み済みです',
  ko: '이미 카드를 신청하셨습니다',
  id: 'Anda sudah mengajukan kartu',
  vn: 'Bạn đã đăng ký thẻ rồi',
}

/**
 * `info` sends it with code "2"; the PIN change uses it without a code of its own.
 */
export const noCard: Text = {
  zh: '您还没有借记卡',
  en: 'You have no card yet.',
  hant: '您還沒有借記卡',
  jp: 'デビットカードをまだお持ちではありません',
  ko: '아직 카드가 없습니다',
  id: 'Anda belum memiliki kartu',
  vn: 'Bạn chưa có thẻ',
}

/**
 * Covers a wrong number and a card in the wrong state alike, so the reply does not tell which it
 * was.
 */
export const wrongCard: Text = {
  zh: '没有此卡号的待激活卡片',
  en: 'No card with this number waits for its activation.',
  hant: '沒有此卡號的待啟用卡片',
  jp: 'この番号の有効化待ちカードはありません',
  ko: '활성화를 기다리는 카드 중 이 번호의 카드가 없습니다',
  id: 'Tidak ada kartu dengan nomor ini yang menunggu aktivasi',
  vn: 'Không có thẻ nào mang số này đang chờ kích hoạt',
}

export const wrongAnswer: Text = {
  zh: '安全问题的答案不正确',
  en: 'The answer to the security question is wrong.',
  hant: '安全問題的答案不正確',
  jp: '秘密の質問の答えが正しくありません',
  ko: '보안 질문의 답이 올바르지 않습니다',
  id: 'Jawaban pertanyaan keamanan salah',
  vn: 'Câu trả lời bảo mật không đúng',
}

/**
 * Sent while the card is in "03"; it becomes active a minute later.
 */
export const activating: Text = {
  zh: '正在激活您的卡片',
  en: 'Your card is being activated.',
  hant: '正在啟用您的卡片',
  jp: 'カードを有効にしています',
  ko: '카드를 활성화하고 있습니다',
  id: 'Kartu Anda sedang diaktifkan',
  vn: 'Thẻ của bạn đang được kích hoạt',
}

export const pinChanged: Text = {
  zh: '密码已修改',
  en: 'Your PIN has been changed.',
  hant: '密碼已修改',
  jp: '暗証番号を変更しました',
  ko: '비밀번호가 변경되었습니다',
  id: 'PIN Anda sudah diubah',
  vn: 'Đã đổi mã PIN',
}
