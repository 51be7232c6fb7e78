const languages = new Map([
  ['zh', 'zh'],
  ['en', 'en'],
  ['ko', 'ko'],
  ['ja', 'jp'],
  ['id', 'id'],
  ['in', 'id'],
  ['vi', 'vn'],
])

/** The app's code for the language that the phone likes best, Chinese when the app speaks none of them. */
export function defaultLanguage(acceptLanguage = ''): string {
  const wishes = acceptLanguage
    .split(',')
    .map(wish => {
      const [tag = '', ...parameters] = wish.toLowerCase().split(';')
      const quality = parameters.find(parameter => parameter.trim().startsWith('q='))
      return { tag: tag.trim(), quality: quality ? Number(quality.trim().slice(2)) : 1 }
    })
    .filter(({ quality }) => quality > 0)
    .sort((one, other) => other.quality - one.quality)
  for (const { tag } of wishes) {
    if (/^zh-(hant|tw|hk|mo)\b/.test(tag)) return 'hant'
    const language = languages.get(tag.replace(/-.*/, ''))
    if (language) return language
  }
  return 'zh'
}
