const capacity = 152

/** A picture of 300 pixels. Texts too long for the usual symbol get a larger one. */
export async function drawQrCode(text: string) {
  const { toDataURL } = await import('qrcode')
  return toDataURL(text, {
    errorCorrectionLevel: 'M',
    ...(new Blob([text]).size > capacity ? { width: 300, margin: 1 } : { version: 8, scale: 6, margin: 0.5 }),
  })
}
