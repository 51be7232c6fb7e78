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

/** `service`: the code that requests to the services carry. Theirs, however odd. */
const languages: readonly { value: Locale; name: PlainKey<[typeof account]>; service: string }[] = [
  { value: 'zh', name: 'webapp.account.language.cn', service: 'zh_CN' },
  { value: 'en', name: 'webapp.account.language.en', service: 'en_US' },
  { value: 'hant', name: 'webapp.account.language.hk', service: 'zh_TW' },
  { value: 'jp', name: 'webapp.account.language.jp', service: 'zh_JP' },
  { value: 'ko', name: 'webapp.account.language.ko', service: 'ko_KR' },
  { value: 'id', name: 'webapp.account.language.id', service: 'zh_ID' },
  { value: 'vn', name: 'webapp.account.language.vn', service: 'vi_VN' },
]

async function choose(locale: Locale) {
  try {
    await IntlActions.switchLocale(locale)
    // The user has chosen another language since.
    if (IntlStore.getState().currentLocale !== locale) return
    SettingsActions.changeSetting({ setting: 'locale', value: locale })
    storage.set('lang', languages.find(({ value }) => value === locale)?.service)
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
