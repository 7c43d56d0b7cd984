/**
 * Building blocks for records from outside. A member of the wrong form never costs its record, and a broken
 * record never costs its list: services of many ages answer this client.
 */
import * as v from 'valibot'
import { isRecord, numberOf, parseJson, textOf } from '../read.ts'

export type Schema<Value> = v.GenericSchema<unknown, Value>
export type Read<Of extends v.GenericSchema> = v.InferOutput<Of>

/** A member that is always there: whatever was sent, also nothing, goes through `convert`. */
export const always = <Value>(convert: (value: unknown) => Value) =>
  v.pipe(v.optional(v.unknown(), null), v.transform(convert))

/** A member that counts as left out unless it has this form. */
export const maybe = <Of extends v.GenericSchema>(schema: Of) =>
  v.optional(v.fallback(v.optional(schema), undefined))

/** What a value reads as; nothing when it hasn't the form. */
export function read<Value>(schema: Schema<Value>, value: unknown): Value | undefined {
  const { success, output } = v.safeParse(schema, value)
  return success ? (output as Value) : undefined
}

/** The items that have the form; none when the value is no list. */
export const readList = <Item>(item: Schema<Item>, value: unknown): Item[] =>
  Array.isArray(value) ? value.flatMap(each => read(item, each) ?? []) : []

export const listOf = <Item>(item: Schema<Item>) => always(value => readList(item, value))

const anyRecord = v.custom<unknown>(isRecord)

/** A record of just these members. */
export const fields = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.pipe(anyRecord, v.object(entries)) as Schema<Read<v.ObjectSchema<Entries, undefined>>>

/** A record that is handed on: members that aren't named stay in it, though the type doesn't know them. */
export const record = <Entries extends v.ObjectEntries>(entries: Entries) =>
  v.pipe(anyRecord, v.looseObject(entries)) as Schema<Read<v.ObjectSchema<Entries, undefined>>>

/** What a JSON text holds. */
export const json = <Value>(schema: Schema<Value>): Schema<Value> =>
  v.pipe(v.unknown(), v.transform(parseJson), schema)

/** 0 and the empty text when missing. */
export const number = always(numberOf)
export const text = always(textOf)

/** Numbers travel as texts too, and texts as numbers. */
export const numeric = v.union([
  v.number(),
  v.pipe(v.string(), v.regex(/\S/), v.transform<string, number>(Number), v.finite()),
])
export const textual = v.pipe(v.union([v.string(), v.number()]), v.transform<string | number, string>(String))

export const maybeNumber = maybe(numeric)
export const maybeText = maybe(textual)
export const maybeBoolean = maybe(v.boolean())
/** On for whatever isn't empty, 0 or false. */
export const maybeFlag = v.optional(v.pipe(v.unknown(), v.transform<unknown, boolean>(Boolean)))
export const maybeOneOf = <const Known extends readonly string[]>(known: Known) => maybe(v.picklist(known))
