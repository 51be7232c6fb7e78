import { useAccountSearch } from '../useAccountSearch'
import { freeNameLike, judgeNewName, type NameRules, type NewName } from './nameRules'

interface SearchedName extends NewName {
  /** A name like it that can be registered for free. Set for a premium name. */
  readonly freeExample: string | undefined
}

/** Whether an account can get this name. Until the chain has answered, it counts as free. */
export function useNewName(name: string, rules: NameRules, cheapOnly: boolean): SearchedName {
  const taken = useAccountSearch(name)?.map(found => found.name) ?? []
  return {
    ...judgeNewName(name, rules, { cheapOnly, isTaken: taken.includes(name) }),
    freeExample: freeNameLike(name, rules, taken),
  }
}
