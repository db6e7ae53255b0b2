/** What tells two states of plain data apart: enough to turn the one into the other, either way. */
export type Difference =
  | { values: Sides<unknown> }
  | { fields: Record<string, Difference> }
  /** Of a list whose members have ids: those that changed, and their order if that did. */
  | { members: Record<string, Difference>; order?: Sides<string[]> }

type Sides<Value> = [before: Value, after: Value]
type Side = 0 | 1
export const BEFORE: Side = 0
export const AFTER: Side = 1

type Fields = Record<string, unknown>
type Member = { id: string }

/** Nothing if they are alike. What both share is not looked at, so changes of large data stay cheap. */
export function findDifference(before: unknown, after: unknown): Difference | undefined {
  if (before === after) return undefined
  if (isMemberList(before) && isMemberList(after)) {
    const [old, present] = [before.map(idOf), after.map(idOf)]
    const members = differences(byId(before), byId(after))
    const isMoved = old.join() !== present.join()
    if (!isMoved && !Object.keys(members).length) return undefined
    return { members, ...(isMoved && { order: [old, present] }) }
  }
  if (isFields(before) && isFields(after)) {
    const fields = differences(before, after)
    return Object.keys(fields).length ? { fields } : undefined
  }
  return isAlikeList(before, after) ? undefined : { values: [before, after] }
}

const isAlikeList = (before: unknown, after: unknown) =>
  Array.isArray(before) &&
  Array.isArray(after) &&
  before.length === after.length &&
  before.every((item, index) => !findDifference(item, after[index]))

function differences(before: Fields, after: Fields): Record<string, Difference> {
  const names = new Set([...Object.keys(before), ...Object.keys(after)])
  return Object.fromEntries(
    [...names].flatMap(name => {
      const difference = findDifference(before[name], after[name])
      return difference ? [[name, difference]] : []
    }),
  )
}

/** The data as it was on one side of the difference. What else has changed since stays. */
export function applyDifference<Data>(data: Data, difference: Difference, side: Side): Data
export function applyDifference(data: unknown, difference: Difference, side: Side): unknown {
  if ('values' in difference) return difference.values[side]
  if ('fields' in difference) return isFields(data) ? applyAll(data, difference.fields, side) : data
  if (!isMemberList(data)) return data
  const changed = applyAll(byId(data), difference.members, side)
  const ids = [...new Set([...data.map(idOf), ...Object.keys(difference.members)])]
  const members = ids.flatMap(id => (changed[id] as Member | undefined) ?? [])
  return difference.order ? arrange(members, difference.order[side]) : members
}

function applyAll(data: Fields, differences: Record<string, Difference>, side: Side): Fields {
  const changed = { ...data }
  for (const [name, difference] of Object.entries(differences)) {
    const value = applyDifference(data[name], difference, side)
    if (value === undefined) delete changed[name]
    else changed[name] = value
  }
  return changed
}

/** Puts those that are named into this order. All others keep their places. */
function arrange(members: Member[], order: string[]): Member[] {
  const named = members.filter(({ id }) => order.includes(id))
  named.sort((a, b) => order.indexOf(a.id) - order.indexOf(b.id))
  return members.map(member => (order.includes(member.id) ? (named.shift() as Member) : member))
}

const idOf = ({ id }: Member) => id
const byId = (members: Member[]): Fields => Object.fromEntries(members.map(member => [member.id, member]))

const isFields = (data: unknown): data is Fields =>
  typeof data === 'object' && data !== null && !Array.isArray(data)

const isMemberList = (data: unknown): data is Member[] =>
  Array.isArray(data) &&
  data.every(member => isFields(member) && typeof member.id === 'string') &&
  new Set(data.map(idOf)).size === data.length
