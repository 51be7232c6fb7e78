export const flash = {} as const
