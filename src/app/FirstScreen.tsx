import { IntlActions } from '@core/i18n/IntlActions'
import { IntlStore } from '@core/i18n/IntlStore'
import type { PlainKey } from '@core/i18n/keys'
import { type Locale, locales } from '@core/i18n/locales'
import { useText } from '@core/i18n/useText'
import { storage } from '@core/storage'
import { useStore } from '@core/useStore'
import { ChoiceList } from '@ui/ChoiceList'
import { NotificationActions } from '@ui/NotificationActions'
import { openMessage } from '@ui/openMessage'
import china from 'flag-icons/flags/4x3/cn.svg'
import britain from 'flag-icons/flags/4x3/gb.svg'
import hongKong from 'flag-icons/flags/4x3/hk.svg'
import indonesia from 'flag-icons/flags/4x3/id.svg'
import japan from 'flag-icons/flags/4x3/jp.svg'
import korea from 'flag-icons/flags/4x3/kr.svg'
import vietnam from 'flag-icons/flags/4x3/vn.svg'

const languages: readonly { value: Locale; name: PlainKey; flag: string }[] = [
  { value: 'zh', name: 'webapp.account.language.cn', flag: china },
  { value: 'en', name: 'webapp.account.language.en', flag: britain },
  { value: 'hant', name: 'webapp.account.language.hk', flag: hongKong },
  { value: 'jp', name: 'webapp.account.language.jp', flag: japan },
  { value: 'ko', name: 'webapp.account.language.ko', flag: korea },
  { value: 'id', name: 'webapp.account.language.id', flag: indonesia },
  { value: 'vn', name: 'webapp.account.language.vn', flag: vietnam },
]

export function FirstScreen() {
  const text = useText()
  const chosen = useStore(IntlStore, state => state.currentLocale)
  const rows = languages.map(({ value, name, flag }) => ({
    value,
    label: text(name),
    lang: locales[value].tag,
    picture: <img src={flag} alt="" />,
  }))

  async function choose(locale: Locale) {
    try {
      await IntlActions.switchLocale(locale)
      storage.set('settings_v3', { ...storage.get('settings_v3', {}), locale })
      openMessage(rows.find(({ value }) => value === locale)?.label ?? locale)
    } catch (error) {
      if (error instanceof Error) NotificationActions.error(error.message)
    }
  }

  return (
    <>
      <header className="navigation-bar" data-ground="ink">
        <h1>{text('webapp.account.switchLanguage')}</h1>
      </header>
      <main className="screen flush">
        <ChoiceList rows={rows} chosen={chosen} onChoose={choose} />
      </main>
    </>
  )
}
