import { queryOptions } from '@tanstack/react-query'
import { partnerGateway } from './partnerGateway'

export const ratesQuery = queryOptions({ queryKey: ['partner', 'rates'], queryFn: partnerGateway.rates })
