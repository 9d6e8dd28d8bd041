/** The words of a server's HTML on one line, as far as they can be seen; `between` parts its paragraphs. */
export function plainText(html = '', between = ' ') {
  const parted = html.replace(/<(br|\/(p|div|li|h\d))\b[^>]*>/gi, '\u2028')
  const { body } = new DOMParser().parseFromString(parted, 'text/html')
  // What is pasted from a word processor brings its style sheet along.
  body.querySelectorAll('style, script').forEach(hidden => hidden.remove())
  return body.textContent
    .split('\u2028')
    .map(text => text.replace(/\s+/g, ' ').trim())
    .filter(Boolean)
    .join(between)
}
