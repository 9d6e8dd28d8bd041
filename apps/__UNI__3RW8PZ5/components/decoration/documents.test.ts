/*
 * Checks which documents an application calls for, by counting them for each pairing of the two
 * type codes and by their order.
 */
import { expect, test } from 'vitest'
import { documentsOf } from './documents'

// For "1" and "2": four unconditional, the licence and two for the agent make 7; two optional plus
// four of the company make 6.
test.each([
  ['1', '2', 7, 6],
  ['2', '1', 5, 2],
  ['1', '1', 5, 6],
  ['2', '2', 7, 2],
])(
  'works of type %s, applied for by %s: %i documents, %i more if there are',
  (decorationType, conductType, ...counts) => {
    const documents = documentsOf({ decorationType, conductType })
    const required = documents.filter(({ isRequired }) => isRequired)
    expect([required.length, documents.length - required.length]).toEqual(counts)
  },
)

test('they come in the order of the form', () => {
  const names = documentsOf({ decorationType: '2', conductType: '2' }).map(({ name }) => name)
  // Skips the four unconditional documents at the head.
  expect(names.slice(4)).toEqual([
    '自装承诺书',
    '代理人身份证',
    '业主委托授权书',
    '工人作业证',
    '社区备案回执',
  ])
})
