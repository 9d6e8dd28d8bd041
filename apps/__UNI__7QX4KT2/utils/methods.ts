export const sleep = (milliseconds: number) => new Promise<void>(resolve => setTimeout(resolve, milliseconds))

/** Several who ask at the same time share one answer. */
export function shared<Answer>(ask: () => Promise<Answer>) {
  let asking: Promise<Answer> | undefined
  return () => (asking ??= ask().finally(() => (asking = undefined)))
}
