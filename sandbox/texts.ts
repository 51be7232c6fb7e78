import type { Text } from './language.ts'

export const wrongCode: Text = {
  zh: '验证码错误',
  en: 'The code is wrong.',
  hant: '驗證碼錯誤',
  jp: '認証コードが正しくありません',
  ko: '인증 코드가 올바르지 않습니다',
  id: 'Kode verifikasi salah',
  vn: 'Mã xác minh không đúng',
}

export const expiredCode: Text = {
  zh: '验证码已过期，请重新获取',
  en: 'The code has expired. Request a new one.',
  hant: '驗證碼已過期，請重新取得',
  jp: '認証コードの有効期限が切れました。もう一度取得してください',
  ko: '인증 코드가 만료되었습니다. 다시 요청해 주세요',
  id: 'Kode verifikasi sudah kedaluwarsa. Minta kode baru',
  vn: 'Mã xác minh đã hết hạn. Vui lòng lấy mã mới',
}

export const codeNeeded: Text = {
  zh: '请先通过验证码验证',
  en: 'Enter a verification code first.',
  hant: '請先通過驗證碼驗證',
  jp: '先に認証コードで確認してください',
  ko: '먼저 인증 코드로 확인해 주세요',
  id: 'Masukkan kode verifikasi terlebih dahulu',
  vn: 'Vui lòng nhập mã xác minh trước',
}

export const wrongDigits: Text = {
  zh: '图片中的数字不正确',
  en: 'The digits of the picture are wrong.',
  hant: '圖片中的數字不正確',
  jp: '画像の数字が正しくありません',
  ko: '그림의 숫자가 올바르지 않습니다',
  id: 'Angka pada gambar salah',
  vn: 'Các chữ số trong hình không đúng',
}

export const notAName = (name: string): Text => ({
  zh: `“${name}”不是有效的账户名`,
  en: `"${name}" is not an account name.`,
  hant: `「${name}」不是有效的帳戶名稱`,
  jp: `「${name}」はアカウント名に使えません`,
  ko: `"${name}"은(는) 계정 이름으로 쓸 수 없습니다`,
  id: `"${name}" bukan nama akun yang valid`,
  vn: `"${name}" không phải là tên tài khoản hợp lệ`,
})

export const premiumName: Text = {
  zh: '免费注册的账户名须带有数字或短横线，或者不含元音字母',
  en: 'Registration is free for names with a digit, a dash or no vowels.',
  hant: '免費註冊的帳戶名稱須帶有數字或短橫線，或者不含母音字母',
  jp: '無料で登録できるのは、数字かハイフンを含む名前、または母音のない名前です',
  ko: '숫자나 하이픈이 있거나 모음이 없는 이름만 무료로 등록할 수 있습니다',
  id: 'Pendaftaran gratis hanya untuk nama dengan angka, tanda hubung, atau tanpa huruf vokal',
  vn: 'Chỉ tên có chữ số, dấu gạch nối hoặc không có nguyên âm mới được đăng ký miễn phí',
}

export const nameTaken = (name: string): Text => ({
  zh: `账户名“${name}”已被注册`,
  en: `The name "${name}" is taken.`,
  hant: `帳戶名稱「${name}」已被註冊`,
  jp: `アカウント名「${name}」はすでに使われています`,
  ko: `"${name}"은(는) 이미 사용 중인 이름입니다`,
  id: `Nama "${name}" sudah dipakai`,
  vn: `Tên "${name}" đã có người dùng`,
})

export const registered = (name: string): Text => ({
  zh: `${name} 注册成功`,
  en: `${name} is registered.`,
  hant: `${name} 註冊成功`,
  jp: `${name} を登録しました`,
  ko: `${name} 계정이 등록되었습니다`,
  id: `${name} berhasil didaftarkan`,
  vn: `Đã đăng ký ${name}`,
})

export const noArticle: Text = {
  zh: '该公告不存在或已删除',
  en: 'This announcement does not exist or was deleted.',
  hant: '該公告不存在或已刪除',
  jp: 'このお知らせは存在しないか、削除されました',
  ko: '존재하지 않거나 삭제된 공지입니다',
  id: 'Pengumuman ini tidak ada atau sudah dihapus',
  vn: 'Thông báo này không tồn tại hoặc đã bị xóa',
}

export const notAContact: Text = {
  zh: '手机号或邮箱地址不正确',
  en: 'This is no mobile number or e-mail address.',
  hant: '手機號碼或電郵地址不正確',
  jp: '携帯電話番号またはメールアドレスが正しくありません',
  ko: '휴대폰 번호 또는 이메일 주소가 올바르지 않습니다',
  id: 'Nomor ponsel atau alamat email tidak valid',
  vn: 'Số điện thoại hoặc địa chỉ email không hợp lệ',
}

export const bound: Text = {
  zh: '绑定成功',
  en: 'Linked to your account.',
  hant: '綁定成功',
  jp: 'アカウントに登録しました',
  ko: '계정에 연결되었습니다',
  id: 'Berhasil ditautkan ke akun Anda',
  vn: 'Đã liên kết với tài khoản của bạn',
}

export const applied: Text = {
  zh: '申请已提交，请等待审核',
  en: 'Your application has been sent and will be reviewed.',
  hant: '申請已提交，請等待審核',
  jp: '申請を受け付けました。審査をお待ちください',
  ko: '신청이 접수되었습니다. 심사를 기다려 주세요',
  id: 'Pengajuan terkirim dan akan ditinjau',
  vn: 'Đã gửi đơn. Vui lòng chờ xét duyệt',
}
