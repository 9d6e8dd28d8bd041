/** The code on a central control screen: its serial number, "&" and the code of this login. */
export function readLoginCode(text: string) {
  const [sn = '', bindCode = ''] = text.split('&')
  return { sn, bindCode }
}

/** Where the broker tells of that screen; nothing for a serial number that would stand for other topics too. */
export const screenTopic = (sn: string) =>
  /[+#]/.test(sn) || !sn ? undefined : `/smart-home-device/${sn}/central/control/screen/notify`
