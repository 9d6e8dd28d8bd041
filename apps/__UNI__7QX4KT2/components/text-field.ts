/** The attributes of a text field that takes texts of a kind. */
export function fieldOf(type: string) {
  if (type === 'number') return { type: 'text', inputmode: 'numeric' } as const
  if (type === 'search') return { type: 'text', enterkeyhint: 'search' } as const
  return { type }
}

/** The text that the user has typed into a field of a kind; what doesn't belong there goes from the field too. */
export function typedText(event: Event, type: string): string {
  const field = event.target as HTMLInputElement
  if (type === 'number' && /\D/.test(field.value)) field.value = field.value.replace(/\D/g, '')
  return field.value
}
