export const urlToLocalImage = (address: string) => address
