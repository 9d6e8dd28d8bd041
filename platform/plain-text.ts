/** The words of a server's HTML, on one line. */
export function plainText(html = '') {
  const spaced = html.replace(/<(br|\/(p|div|li|h\d))\b[^>]*>/gi, ' ')
  const { body } = new DOMParser().parseFromString(spaced, 'text/html')
  return body.textContent.replace(/\s+/g, ' ').trim()
}
