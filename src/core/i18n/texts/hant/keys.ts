import type { keys as chinese } from '../zh/keys'

export const keys = {
  'keys.lack_account': '此備份打不開帳戶 {account}：錢包裡沒有它目前的私鑰。請另外保管好該帳戶的密碼。',
  'keys.new_backup': '現在重新備份嗎？',
  'keys.old_void': '舊密碼和先前的備份已打不開帳戶 {account}。',
  'keys.open_none': '此備份中的私鑰目前打不開任何帳戶。如果備份之後修改過帳戶密碼，請用新密碼登入。',
  'keys.opens': '可打開的帳戶：{accounts}',
  'keys.password_note': '錢包 {wallet} 裡有 {account} 的私鑰。要把新私鑰也存進去，請在提示時輸入該錢包的密碼。',
  'keys.waiting': '尚未匯入。要全部匯入，請在此只保留一個私鑰，然後再次確認。',
  wallet_backupDescription:
    '點擊下方按鈕產生副檔名為 .bin 的備份檔案。此檔案以您的錢包密碼加密，包含此錢包的所有私鑰，可用來恢復錢包，或把錢包轉移到另一台電腦或瀏覽器。',
  wallet_importBackup_invalidFormat: '檔案內容格式不符',
  wallet_importBackup_name: '錢包名稱',
  wallet_importBackup_name_ph: '請輸入新的錢包名稱',
  wallet_importBackup_ok: '確認恢復',
  wallet_importBackup_reset: '重設',
  wallet_importBackup_success: '已成功匯入錢包{name}',
  wallet_importBackupDes: '選擇之前備份的 .bin 檔案來恢復錢包。',
  wallet_selectFile: '選擇錢包檔案',
} satisfies Record<keyof typeof chinese, string>
