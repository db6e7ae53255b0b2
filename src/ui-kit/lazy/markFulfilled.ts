/** Lets `use` take the value at once, without suspending for a promise that has come true already. */
export const markFulfilled = <Value>(promise: Promise<Value>, value: Value): Promise<Value> =>
  Object.assign(promise, { status: 'fulfilled', value })
