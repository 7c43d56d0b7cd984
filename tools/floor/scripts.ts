/*
 * Parses scripts and names the static blocks, look-behinds, globals, static members and methods
 * that the oldest browsers lack. The tables of names are computed once, when the module loads, and
 * the walk through each syntax tree looks calls up in them. Methods are judged only after the last
 * script, since a definition in one may account for a call in another.
 */
import { type Node, parse } from 'acorn'
import { full } from 'acorn-walk'
import { compat, isAtFloor, membersOf } from './support.ts'

const owners = [...membersOf(compat.javascript.builtins), ...membersOf(compat.api)]
/**
 * The compatibility data marks some static members by a suffix: `timeout_static` becomes
 * `timeout`, as scripts write it.
 */
const members = owners.flatMap(([owner, feature]) =>
  membersOf(feature).map(([name, member]) => ({
    owner,
    name: name.replace(/_static$/, ''),
    isOld: isAtFloor(member),
  })),
)

/** A method's name says nothing of its object: it is new only if no object at the floor has one of that name. */
const oldMethods = new Set(members.filter(({ isOld }) => isOld).map(({ name }) => name))
const newMembers = members.filter(({ isOld }) => !isOld)
const newMethods = new Set(newMembers.map(({ name }) => name).filter(name => !oldMethods.has(name)))
const newStatics = new Set(newMembers.map(({ owner, name }) => `${owner}.${name}`))
const newGlobals = new Set(owners.filter(([, feature]) => !isAtFloor(feature)).map(([name]) => name))

/**
 * Matches `(?<=` and `(?<!`, but not a named group such as `(?<year>`.
 */
const looksBehind = /\(\?<[=!]/

/** What scripts use above the floor. A method that they define themselves is taken for their own. */
export function aboveFloorInScripts(scripts: readonly string[]): string[] {
  const found = new Set<string>()
  const called = new Set<string>()
  const defined = new Set<string>()
  // A key without a name, such as a string, defines nothing.
  const define = (key: Node & { name?: string }) => key.name && defined.add(key.name)

  for (const script of scripts) {
    full(parse(script, { ecmaVersion: 'latest', sourceType: 'module' }), node => {
      if (node.type === 'StaticBlock') found.add('static block')
      else if (node.type === 'Literal' || node.type === 'TemplateLiteral') {
        // Strings and templates are searched as well as regular expressions, because a pattern can
        // reach `RegExp` as text.
        const text = node.type === 'Literal' ? node.raw : node.quasis.map(({ value }) => value.raw).join()
        if (looksBehind.test(text ?? '')) found.add('look-behind')
      } else if (
        node.type === 'Property' ||
        node.type === 'MethodDefinition' ||
        node.type === 'PropertyDefinition'
      ) {
        define(node.key)
      } else if (node.type === 'AssignmentExpression' && node.left.type === 'MemberExpression') {
        define(node.left.property)
      } else if (node.type === 'CallExpression' || node.type === 'NewExpression') {
        const { callee } = node
        if (callee.type === 'Identifier' && newGlobals.has(callee.name)) found.add(callee.name)
        // For a computed call such as `list[key]()` the method can't be told. The return ends only
        // this node's turn; the walk goes on.
        if (callee.type !== 'MemberExpression' || callee.computed || callee.property.type !== 'Identifier')
          return
        const { name } = callee.property
        const path = callee.object.type === 'Identifier' ? `${callee.object.name}.${name}` : ''
        // The exact path comes first: `Object.groupBy` is found with its owner, while
        // `list.toSorted` is no known path and is judged by its method name.
        if (newStatics.has(path)) found.add(path)
        else if (newMethods.has(name)) called.add(name)
      }
    })
  }
  return [...found, ...[...called].filter(name => !defined.has(name)).map(name => `.${name}()`)]
}
