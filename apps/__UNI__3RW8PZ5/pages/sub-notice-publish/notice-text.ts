import { hasEmoji } from '@estate/utils/text'

const escapes: Record<string, string> = {
  '&': '&amp;',
  '<': '&lt;',
  '>': '&gt;',
  '"': '&quot;',
  "'": '&#39;',
}
const escapeHtml = (text: string) => text.replace(/[&<>"']/g, sign => escapes[sign]!)

/** A typed text and the addresses of its pictures as the rich text that readers get. */
export function noticeHtml(text: string, pictures: string[]) {
  const lines = escapeHtml(text).replace(/\r?\n/g, '<br>')
  const images = pictures
    .map(escapeHtml)
    .map(address => `<img src="${address}" id="${address}" style="margin-bottom: 10px;"/>`)
  return `<p style='font-size: 16px;line-height: 20px;'>${lines}</p>${images.join('')}`
}

/** What keeps a notice from being published, for the user. */
export function noticeProblem({
  title,
  text,
  recipients,
}: {
  title: string
  text: string
  recipients: string
}): string | undefined {
  if (title && !title.trim()) return '标题内容描述不能为空'
  if (!text || !title || !recipients) return '请确认信息'
  if (hasEmoji(text) || hasEmoji(title)) return '存在非法字符'
  return undefined
}
