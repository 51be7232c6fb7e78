export const account = {
  'webapp.account.certification.click': '获取验证码',
  'webapp.account.certification.countDown': '秒后可重新获取',
  'webapp.account.certification.validCode': '验证码',
  'webapp.account.certification.validCodeError': '验证码发送失败，请重试',
  'webapp.account.certification.validCodeInput': '请输入验证码',
  'webapp.account.language.cn': '简体中文',
  'webapp.account.language.en': 'English',
  'webapp.account.language.hk': '繁體中文',
  'webapp.account.language.id': 'Bahasa Indonesia',
  'webapp.account.language.jp': '日本語',
  'webapp.account.language.ko': '한국어',
  'webapp.account.language.vn': 'Tiếng Việt',
} as const
