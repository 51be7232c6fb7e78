import type { gameRules as chinese } from '../zh/gameRules'

export const gameRules = {
  'webapp.game.rule.p0':
    'Đoán xem giá bitcoin (BTC/USDT) khi kết thúc vòng chơi cao hơn hay thấp hơn lúc bắt đầu. Mỗi vòng kéo dài 1 hoặc 5 phút.',
  'webapp.game.rule.p1': '1. Chọn độ dài vòng chơi và tiền cược: số nguyên, nhiều nhất 5,000 USDT.',
  'webapp.game.rule.p2':
    '2. Chạm <strong>Tăng</strong> hoặc <strong>Giảm</strong>. Dự đoán được tính cho vòng tới và không thể hủy.',
  'webapp.game.rule.p3': '3. Giá mở là giá khi vòng bắt đầu, giá đóng là giá khi vòng kết thúc.',
  'webapp.game.rule.p4':
    '4. Lãi dự kiến và tỷ trọng cược thay đổi theo tiền cược của mọi người. Nếu tỷ trọng của Tăng là 60{per} thì 60{per} tiền cược trong vòng này đặt vào Tăng.',
  'webapp.game.rule.p5':
    '<strong>Đúng:</strong> bạn nhận lại tiền cược cùng với tiền lãi. Cược 10 USDT với tỷ lệ lãi 85{per}, bạn nhận 18.5 USDT.<br>',
  'webapp.game.rule.p6':
    '<strong>Sai:</strong> bạn mất 100{per} tiền cược.<br><strong>Giá không đổi:</strong> bạn nhận lại tiền cược.',
  'webapp.game.rule.t1': 'Trò chơi',
  'webapp.game.rule.t2': 'Cách chơi',
  'webapp.game.rule.t3': 'Kết quả',
} satisfies Record<keyof typeof chinese, string>
