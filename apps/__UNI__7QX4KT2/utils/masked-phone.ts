/** Hides the middle of a mobile number; a shorter one stays as it is. */
export const maskedPhone = (phone = '') => phone.replace(/^(\d{3})\d{4}(?=\d)/, '$1****')
