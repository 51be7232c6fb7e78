import { IntlActions } from '@core/i18n/IntlActions'
import { IntlStore } from '@core/i18n/IntlStore'
import type { PlainKey } from '@core/i18n/keys'
import { type Locale, locales } from '@core/i18n/locales'
import { account } from '@core/i18n/texts/account'
import { textsOf } from '@core/i18n/textsOf'
import { storage } from '@core/storage'
import { useStore } from '@core/useStore'
import { SettingsActions } from '@domain/settings/SettingsActions'
import { ChoiceList } from '@ui/fields/ChoiceList'
import { notifyError } from '@ui/messages/notifyError'
import { Screen } from '@ui/Screen'
import { flags } from './flags'

const { useText } = textsOf(account)

const languages: readonly { value: Locale; name: PlainKey<[typeof account]> }[] = [
  { value: 'zh', name: 'webapp.account.language.cn' },
  { value: 'en', name: 'webapp.account.language.en' },
  { value: 'hant', name: 'webapp.account.language.hk' },
  { value: 'jp', name: 'webapp.account.language.jp' },
  { value: 'ko', name: 'webapp.account.language.ko' },
  { value: 'id', name: 'webapp.account.language.id' },
  { value: 'vn', name: 'webapp.account.language.vn' },
]

async function choose(locale: Locale) {
  try {
    await IntlActions.switchLocale(locale)
    // The user may have chosen another language meanwhile.
    if (IntlStore.getState().currentLocale !== locale) return
    SettingsActions.changeSetting({ setting: 'locale', value: locale })
    storage.set('lang', locales[locale].serviceTag)
  } catch (error) {
    notifyError(error)
  }
}

export default function Language() {
  const text = useText()
  const chosen = useStore(IntlStore, state => state.currentLocale)
  const rows = languages.map(({ value, name }) => ({
    value,
    label: text(name),
    lang: locales[value].tag,
    picture: <img src={flags[value]} alt="" />,
  }))
  return (
    <Screen flush>
      <ChoiceList rows={rows} chosen={chosen} onChoose={choose} />
    </Screen>
  )
}
