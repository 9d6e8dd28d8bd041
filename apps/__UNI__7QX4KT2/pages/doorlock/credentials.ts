/** What opens a lock, by `passwordType`; a temporary password is one too. */
export const credentialTypes = { password: '0', fingerprint: '1', card: '2', temporary: '3' }
