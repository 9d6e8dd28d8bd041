// @vitest-environment happy-dom
import { expect, test } from 'vitest'
import { plainText } from '@platform/plain-text'
import { noticeHtml, noticeProblem } from './notice-text'

test('typed markup is text for every reader', () => {
  // Holds each of the five characters that noticeHtml escapes, and a line break that it turns into
  // a br tag.
  const typed = `1 < 2 & <img src=x onerror="alert('1')">\n第二行`
  const html = noticeHtml(typed, ['http://files/a.png?x=1&y="2"'])
  // The br comes back as a space, so the round trip loses nothing but the line break.
  expect(plainText(html)).toBe(typed.replace('\n', ' '))
  const view = document.createElement('div')
  view.innerHTML = html
  // One picture only: the typed img tag stayed text, and the quotes in the address did not end its
  // attribute. The browser's URL parser then writes them as %22.
  expect([...view.querySelectorAll('img')].map(({ src }) => src)).toEqual([
    'http://files/a.png?x=1&y=%222%22',
  ])
  expect(view.querySelector('p')!.style.fontSize).toBe('16px')
})

test('the words of several paragraphs stand on one line', () => {
  const html = '<div>\n<p>各位业主：</p><p><br></p>\n<p>今晚<b>停水</b></p></div>'
  // The empty paragraph adds no second separator.
  expect([plainText(html), plainText(html, ',')]).toEqual(['各位业主： 今晚停水', '各位业主：,今晚停水'])
  expect(plainText()).toBe('')
  const pasted = '<p>各位业主</p><style>p.MsoNormal { margin: 0 }</style><p>今晚停水</p>'
  expect(plainText(pasted)).toBe('各位业主 今晚停水')
})

test.each([
  ['', '内容', '王强', '请确认信息'],
  ['   ', '', '', '标题内容描述不能为空'],
  ['标题', '内容', '', '请确认信息'],
  ['标题😀', '内容', '王强', '存在非法字符'],
  ['标题', '  ', '王强', undefined],
])('title "%s", text "%s", to "%s": %s', (title, text, recipients, problem) => {
  // A title of spaces is judged before the missing fields, so the second row gets its own message
  // although text and recipients are empty too.
  expect(noticeProblem({ title, text, recipients })).toBe(problem)
})
