/**
 * A computed value of a record, computed again only when one of the fields it is made of has changed.
 *
 *     const parseParam = memoGetter(['param'], (task: Task) => JSON.parse(task.param))
 */
export function memoGetter<Instance extends object, Value>(
  fields: (keyof Instance)[],
  compute: (instance: Instance) => Value,
): (instance: Instance) => Value {
  const cache = new WeakMap<Instance, { snapshot: unknown[]; value: Value }>()
  return instance => {
    const snapshot = fields.map(field => instance[field])
    const cached = cache.get(instance)
    if (cached?.snapshot.every((value, position) => value === snapshot[position])) return cached.value
    const value = compute(instance)
    cache.set(instance, { snapshot, value })
    return value
  }
}

/**
 * One result for all records whose fields, and all calls whose arguments, have the same values. Results are kept for
 * good: only for keys of which there are few, such as task ids and states.
 */
export function memoMethod<Instance extends object, Args extends unknown[], Result>(
  fields: (keyof Instance)[],
  method: (instance: Instance, ...args: Args) => Result,
): (instance: Instance, ...args: Args) => Result {
  const results = new Map<string, Result>()
  return (instance, ...args) => {
    const key = JSON.stringify([...args, ...fields.map(field => instance[field])])
    if (!results.has(key)) results.set(key, method(instance, ...args))
    return results.get(key) as Result
  }
}
