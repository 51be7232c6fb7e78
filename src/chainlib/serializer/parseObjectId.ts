const DB_MAX_INSTANCE_ID = 2 ** 48 - 1

export interface ObjectIdParts {
  readonly space: number
  readonly type: number
  readonly instance: number
}

/** Parses "1.2.17" as instance 17 of type 2 in space 1. Returns undefined if the text is not an object id. */
export function parseObjectId(text: string): ObjectIdParts | undefined {
  const match = /^(0|[1-9]\d*)\.(0|[1-9]\d*)\.(0|[1-9]\d*)$/.exec(text)
  if (!match) return undefined
  const parts = { space: Number(match[1]), type: Number(match[2]), instance: Number(match[3]) }
  return fits(parts) ? parts : undefined
}

export function fits({ space, type, instance }: ObjectIdParts): boolean {
  return isUint(space, 255) && isUint(type, 255) && isUint(instance, DB_MAX_INSTANCE_ID)
}

function isUint(value: number, max: number): boolean {
  return Number.isInteger(value) && value >= 0 && value <= max
}
