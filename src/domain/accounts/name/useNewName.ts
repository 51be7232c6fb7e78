import { useAccountSearch } from '../useAccountSearch'
import { judgeNewName, type NameRules, type NewName } from './nameRules'

/** Whether an account can get this name. Until the chain has answered, it counts as free. */
export function useNewName(name: string, rules: NameRules, cheapOnly: boolean): NewName {
  const isTaken = useAccountSearch(name)?.some(found => found.name === name) ?? false
  return judgeNewName(name, rules, { cheapOnly, isTaken })
}
