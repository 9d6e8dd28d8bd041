/**
 * Guards answers that may come late: `const isLatest = latest()` before a question, and after it `isLatest()` tells
 * whether nothing newer was asked. `latest.forget()`: what is under way counts no more.
 */
export function createLatest(isOver = () => false) {
  let newest = 0
  function begin() {
    const number = ++newest
    return () => number === newest && !isOver()
  }
  return Object.assign(begin, { forget: () => void newest++ })
}
