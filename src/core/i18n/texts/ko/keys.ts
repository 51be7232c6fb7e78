import type { keys as chinese } from '../zh/keys'

export const keys = {
  'keys.lack_account':
    '이 백업으로는 {account} 계정을 열 수 없습니다. 지갑에 현재 개인 키가 없습니다. 이 계정의 비밀번호도 따로 안전하게 보관하세요.',
  'keys.new_backup': '지금 새로 백업할까요?',
  'keys.old_void': '이전 비밀번호와 이전 백업으로는 더 이상 {account} 계정을 열 수 없습니다.',
  'keys.open_none':
    '이 백업의 개인 키로 지금 열 수 있는 계정이 없습니다. 백업한 뒤 계정 비밀번호를 바꿨다면 새 비밀번호로 로그인하세요.',
  'keys.opens': '열 수 있는 계정: {accounts}',
  'keys.password_note':
    '지갑 {wallet}에 {account}의 개인 키가 있습니다. 새 개인 키도 저장하려면 요청이 나올 때 지갑 비밀번호를 입력하세요.',
  'keys.waiting': '아직 가져오지 않았습니다. 모두 가져오려면 개인 키를 하나만 남기고 다시 확인하세요.',
  wallet_backupDescription:
    '아래 버튼을 누르면 확장자가 .bin인 백업 파일이 만들어집니다. 이 파일은 지갑 비밀번호로 암호화되며 이 지갑의 모든 개인 키가 들어 있습니다. 지갑을 복원하거나 다른 컴퓨터나 브라우저로 옮길 때 사용할 수 있습니다.',
  wallet_importBackup_invalidFormat: '백업 파일 형식이 아닙니다',
  wallet_importBackup_name: '지갑 이름',
  wallet_importBackup_name_ph: '새 지갑 이름을 입력하세요',
  wallet_importBackup_ok: '복원하기',
  wallet_importBackup_reset: '초기화',
  wallet_importBackup_success: '지갑을 성공적으로 가져왔습니다.{name}',
  wallet_importBackupDes: '이전에 백업한 .bin 파일을 선택해 지갑을 복원하세요.',
  wallet_selectFile: '지갑 파일 선택',
} satisfies Record<keyof typeof chinese, string>
