import type { Label } from './text'

/** How fund products of one kind settle. */
interface SettleType {
  readonly name: Label
  /** Label of the rate. */
  readonly rate: Label
  /** Period of the rate, shown after it and "/". */
  readonly period: Label
  /** How long the money is locked. */
  readonly cycle: Label
  readonly term: Label
  /** Whether orders end by themselves. */
  readonly ends: boolean
}

const daily: SettleType = {
  name: 'webapp.home.newComer.typeA',
  rate: 'webapp.home.newComer.newComer3',
  period: 'webapp.home.newComer.day',
  cycle: 'webapp.home.newComer.nothing1',
  term: 'webapp.home.newComer.choose1',
  ends: false,
}

const monthly: SettleType = {
  name: 'webapp.home.newComer.typeB',
  rate: 'webapp.home.newComer.newComer5',
  period: 'webapp.home.newComer.month',
  cycle: 'webapp.home.newComer.aMonth',
  term: 'webapp.home.newComer.choose2',
  ends: true,
}

const quarterly: SettleType = {
  name: 'webapp.home.newComer.typeC',
  rate: 'webapp.home.newComer.newComer8',
  period: 'webapp.home.newComer.three',
  cycle: 'webapp.home.newComer.ThreeMonth',
  term: 'webapp.home.newComer.choose2',
  ends: true,
}

/** Returns the texts for a product's or an order's code. Unknown codes are read like "03". */
export function settleType(code: string): SettleType {
  if (code === '01') return daily
  return code === '02' ? monthly : quarterly
}
