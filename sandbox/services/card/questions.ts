/*
 * Lists the security questions, in seven languages, from which a holder answers one when
 * activating a card.
 */
import type { Text } from '../../language.ts'

interface Question {
  /**
   * Stored answers use this number as their key, so question 2 is found under "2". Renumbering
   * would detach the answers given before.
   */
  readonly id: number
  /**
   * The key `id` in here is the Indonesian text, not a number.
   */
  readonly description: Text
}

/** The questions that protect the PIN of a card. */
export const questions: readonly Question[] = [
  {
    id: 1,
    description: {
      zh: '您出生在哪个城市？',
      en: 'In which city were you born?',
      hant: '您在哪個城市出生？',
      jp: '生まれた都市はどこですか？',
      ko: '태어난 도시는 어디인가요?',
      id: 'Di kota mana Anda lahir?',
      vn: 'Bạn sinh ra ở thành phố nào?',
    },
  },
  {
    id: 2,
    description: {
      zh: '您的第一所学校叫什么？',
      en: 'What was the name of your first school?',
      hant: '您的第一所學校叫什麼？',
      jp: '最初に通った学校の名前は？',
      ko: '처음 다닌 학교의 이름은 무엇인가요?',
      id: 'Apa nama sekolah pertama Anda?',
      vn: 'Ngôi trường đầu tiên của bạn tên là gì?',
    },
  },
  {
    id: 3,
    description: {
      zh: '您最喜欢的书是哪一本？',
      en: 'What is your favourite book?',
      hant: '您最喜歡的書是哪一本？',
      jp: '一番好きな本は？',
      ko: '가장 좋아하는 책은 무엇인가요?',
      id: 'Apa buku favorit Anda?',
      vn: 'Cuốn sách bạn thích nhất là gì?',
    },
  },
]
