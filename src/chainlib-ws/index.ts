export { ChainConfig } from '@chainlib/ChainConfig'
export { Apis, type ApisInstance, type ConnectionStatus } from './Apis'
export { Manager } from './Manager'
