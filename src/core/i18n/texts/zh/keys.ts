export const keys = {
  'keys.lack_account': '此备份打不开账户 {account}：钱包里没有它当前的私钥。请另外保管好该账户的密码。',
  'keys.new_backup': '现在重新备份吗？',
  'keys.old_void': '旧密码和此前的备份已打不开账户 {account}。',
  'keys.open_none': '此备份中的私钥目前打不开任何账户。如果备份之后修改过账户密码，请用新密码登录。',
  'keys.opens': '可打开的账户：{accounts}',
  'keys.password_note': '钱包 {wallet} 里有 {account} 的私钥。要把新私钥也存进去，请在提示时输入该钱包的密码。',
  'keys.waiting': '尚未导入。要全部导入，请在此只保留一个私钥，然后再次确认。',
  wallet_backupDescription:
    '点击下方按钮生成扩展名为 .bin 的备份文件。该文件用您的钱包密码加密，包含此钱包的所有私钥，可用来恢复钱包，或把钱包转移到另一台电脑或浏览器。',
  wallet_importBackup_invalidFormat: '文件内容格式不符',
  wallet_importBackup_name: '钱包名称',
  wallet_importBackup_name_ph: '请输入新的钱包名称',
  wallet_importBackup_ok: '确认恢复',
  wallet_importBackup_reset: '重置',
  wallet_importBackup_success: '已成功导入钱包{name}',
  wallet_importBackupDes: '选择之前备份的 .bin 文件来恢复钱包。',
  wallet_selectFile: '选择钱包文件',
} as const
