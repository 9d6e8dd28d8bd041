/** How the phone's home screen shows the applications. */
export const looks: Record<string, { name: string; colour: string; icon: string }> = {
  __UNI__7QX4KT2: { name: 'Home', colour: '#2c67fd', icon: '⌂' },
  __UNI__3RW8PZ5: { name: 'Property', colour: '#12a27b', icon: '▦' },
}

export const lookOf = (id: string) => looks[id] ?? { name: id, colour: '#666', icon: '•' }
