/** The chart library's name for the pane with the candles. */
export const PRICE_PANE = 'candle_pane'
/** Height of a pane below the prices, as a part of the whole. */
export const LOWER_PANE = 0.2
/** For `createIndicator`: keeps the other indicators of the pane. */
export const STACKED = true
