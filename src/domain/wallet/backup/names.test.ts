import { ChainConfig } from '@chainlib/ChainConfig'
import { expect, it } from 'vitest'
import { backupName } from './backupName'
import { editWalletName, suggestWalletName } from './walletName'

it.each([
  ['default', 'bts_default_20240305.bin'],
  ['btsmain', 'btsmain_20240305.bin'],
])('the wallet %s is saved as %s', (wallet, file) => {
  ChainConfig.setPrefix('BTS')
  expect(backupName(wallet, new Date(2024, 2, 5, 23, 59))).toBe(file)
})

it.each([
  ['bts_main_20240305.bin', 'bts_main_20240305'],
  ['my wallet.bin', 'my'],
  ['Main.bin', ''],
])('the file %s suggests the name "%s"', (file, name) => {
  expect(suggestWalletName(file)).toBe(name)
})

it.each([
  ['mainB', 'mainb'],
  ['', ''],
  ['main 2', 'main'],
  ['main.2', 'main'],
])('the edit "%s" of "main" leaves "%s"', (typed, name) => {
  expect(editWalletName('main', typed)).toBe(name)
})
