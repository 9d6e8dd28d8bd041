/*
 * Follows one point through two commands and checks when the latest wish covers the reported
 * value.
 */
import { expect, test } from 'vitest'
import type { DataPoint } from '@home/store/types'
import { addWishes, dropWishes, wished, type Wishes } from './wishes'

const point = { dpid: 1, value: 'old' } as DataPoint
/**
 * dropWishes compares commands by identity, so the cases must pass these very objects.
 */
const first = { 1: 'first' }
const second = { 1: 'second' }
/**
 * The second wish ends up with the former values 'old', 'first', 'old'; 'new' isn't among them.
 */
const both = addWishes(addWishes({}, first, [point]), second, [point])

test.each<[string, Wishes, DataPoint, string]>([
  ['the latest wish covers the value', both, point, 'second'],
  ['the answer to an earlier command leaves it', dropWishes(both, first), point, 'second'],
  ['its own answer uncovers the value', dropWishes(both, second), point, 'old'],
  ['a late report of an earlier command leaves it', both, { ...point, value: 'first' }, 'second'],
  ['any other report shows through', both, { ...point, value: 'new' }, 'new'],
])('%s', (_name, wishes, shown, value) => expect(wished(shown, wishes).value).toBe(value))
