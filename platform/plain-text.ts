/** The words of a server's HTML; `between` stands in place of each tag. */
export function plainText(html = '', between = '') {
  const words = html.replace(/<[^>]*>/g, between)
  return new DOMParser().parseFromString(words, 'text/html').body.textContent
}
