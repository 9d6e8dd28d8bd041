/** That of the phone's page. */
export const port = Number(process.env.PORT || 4173)
