/*
 * Stateless helpers that recognise values by their members rather than their class, copy them, and
 * split texts or search lists.
 */
import { versionLess } from '#common/numbers'
import { isRecord } from '#common/read'

/**
 * Both members must be truthy, so an Error with an empty message doesn't count.
 */
export const isError = (value: unknown): value is Pick<Error, 'name' | 'message'> =>
  isRecord(value) && Boolean(value.message && value.name)

/** A reply of the service that refuses, and says why. */
export const isApiStatusError = (value: unknown): value is { err: unknown; msg: unknown } =>
  isRecord(value) && Boolean(value.err && value.msg)

/**
 * Needs `catch` as well, so an object with only `then` is refused.
 */
export const isPromiseLike = (value: unknown): value is Promise<unknown> =>
  isRecord(value) && Boolean(value.then && value.catch)

/**
 * The `| []` makes TypeScript infer a tuple, so each result keeps its own type.
 */
export const promiseAll = <List extends readonly unknown[] | []>(list: List) => Promise.all(list)

export const versionGreater = (a: string, b: string): boolean => versionLess(b, a)

/** Instances come back as plain records; functions are shared. */
export function deepCopy<Value>(value: Value): Value {
  // `map` also passes an index and the list, so a second parameter on `deepCopy` would receive
  // them.
  if (Array.isArray(value)) return value.map(deepCopy) as Value
  if (!isRecord(value)) return value
  return Object.fromEntries(Object.entries(value).map(([name, member]) => [name, deepCopy(member)])) as Value
}

/** Binds a function to an object, and drops what it returns. */
export const proxy =
  <Self, Given extends unknown[]>(run: (this: Self, ...given: Given) => unknown, self: Self) =>
  (...given: Given): void =>
    void run.apply(self, given)

export function stringSplitByLength(text: string, length = 0): string[] {
  // A length of 0 means no splitting.
  if (!length) return [text]
  // Five characters by 2 give three pieces, the last one shorter; an empty text gives no pieces.
  return Array.from({ length: Math.ceil(text.length / length) }, (_, i) =>
    text.slice(i * length, (i + 1) * length),
  )
}

type Test<Item> = (item: Item, index: number, list: readonly Item[]) => unknown

export const findLast = <Item>(list: readonly Item[] | undefined, test: Test<Item>, self?: unknown) =>
  list?.findLast(test, self)

/**
 * A missing list gives -1, just like a list without a match.
 */
export const findLastIndex = <Item>(list: readonly Item[] | undefined, test: Test<Item>, self?: unknown) =>
  list?.findLastIndex(test, self) ?? -1
