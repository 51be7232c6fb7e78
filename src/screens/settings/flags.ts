import type { Locale } from '@core/i18n/locales'
import china from 'flag-icons/flags/4x3/cn.svg'
import britain from 'flag-icons/flags/4x3/gb.svg'
import hongKong from 'flag-icons/flags/4x3/hk.svg'
import indonesia from 'flag-icons/flags/4x3/id.svg'
import japan from 'flag-icons/flags/4x3/jp.svg'
import korea from 'flag-icons/flags/4x3/kr.svg'
import vietnam from 'flag-icons/flags/4x3/vn.svg'

/** The picture that stands for each language. */
export const flags: Readonly<Record<Locale, string>> = {
  zh: china,
  en: britain,
  hant: hongKong,
  jp: japan,
  ko: korea,
  id: indonesia,
  vn: vietnam,
}
