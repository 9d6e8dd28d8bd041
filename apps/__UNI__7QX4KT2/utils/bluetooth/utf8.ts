const encoder = new TextEncoder()

/** UTF-8 as devices read it: half of a surrogate pair keeps its own value instead of becoming "�". */
export const toUtf8Bytes = (text: string): number[] =>
  [...text].flatMap(character => {
    const code = character.codePointAt(0)!
    return code >= 0xd800 && code <= 0xdfff
      ? [0xe0 | (code >> 12), 0x80 | ((code >> 6) & 0x3f), 0x80 | (code & 0x3f)]
      : [...encoder.encode(character)]
  })
