import type { app as chinese } from '../zh/app'

export const app = {
  'app.back': '뒤로',
  'app.bad_address_part': '“{part}”은(는) 이름으로 사용할 수 없습니다. 입력한 내용을 확인해 주세요.',
  'app.close': '닫기',
  'app.delete_item': '“{name}” 삭제',
  'app.empty': '아직 내역이 없습니다',
  'app.language_unavailable': '언어를 불러오지 못했습니다. 네트워크를 확인한 후 다시 시도해 주세요.',
  'app.load_again': '다시 불러오기',
  'app.load_failed': '불러오지 못했습니다. 네트워크를 확인한 후 다시 시도해 주세요.',
  'app.loading': '불러오는 중',
  'app.network_error': '네트워크 오류가 발생했습니다. 잠시 후 다시 시도하세요.',
  'app.network_error_reason':
    '가능한 원인: 현재 네트워크에서 서버에 연결할 수 없습니다. 다른 네트워크로 바꾼 뒤 다시 시도하세요.',
  'app.no_price': '없음',
  'app.service_unreachable': '서버에 연결할 수 없습니다. 네트워크를 확인한 후 다시 시도해 주세요.',
  'app.service_unreadable': '서버의 응답을 읽을 수 없습니다. 잠시 후 다시 시도해 주세요.',
  'app.storage_full': '저장 공간이 부족하여 저장하지 못했습니다. 공간을 확보한 후 다시 시도해 주세요.',
  'app.storage_missing':
    '브라우저가 이 앱의 데이터 저장을 허용하지 않습니다. 브라우저 설정에서 허용한 후 다시 열어 주세요.',
  'app.support_chat': '고객 상담',
  'app.version_address': '다운로드 주소',
  'app.version_copy_failed': '자동으로 복사하지 못했습니다. 주소를 선택해 복사한 뒤 브라우저에서 여세요.',
  'app.version_number': '버전: {version}',
  'app.version_open_address': '복사한 다운로드 주소를 브라우저에서 여세요',
  'app.version_title': '새 버전',
  'app.version_update': '업데이트',
  btn_cancel: '취소',
  btn_ok: '확인',
  'settings.connection_error':
    '노드 {url}에 연결할 수 없습니다. 자동으로 다시 시도하고 있습니다. 네트워크를 확인해 주세요.',
  'webapp.navigation.home': '홈',
  'webapp.navigation.investment': '투자',
  'webapp.navigation.mine': '내 정보',
  'webapp.navigation.trade': '거래',
  'webapp.navigation.wallet': '지갑',
  'webapp.setting.changeApi': '노드 변경',
} satisfies Record<keyof typeof chinese, string>
