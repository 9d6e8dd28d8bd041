import { expect, test } from 'vitest'
import { findPlaces, groupPlaces } from './places'

const groups = groupPlaces(['3号院', '香洲A区', '安溪', '10里', '西湖', '', '澳头'].map(name => ({ name })))
const shown = (text: string) =>
  findPlaces(groups, text).map(({ letter, items }) => [letter, ...items.map(({ name }) => name)].join(' '))

test('places stand under their letters, digits at the end', () => {
  expect(shown('')).toEqual(['A 安溪 澳头', 'X 西湖 香洲A区', '#  10里 3号院'])
})

test('a search finds capitals and small letters alike', () => {
  expect(shown('A')).toEqual(['X 香洲A区'])
  expect(shown(' a区 ')).toEqual(['X 香洲A区'])
  expect(shown('海')).toEqual([])
})
