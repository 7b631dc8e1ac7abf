/** For searches: phones type another apostrophe than keyboards do, and few people type accents. */
export const plainText = (text: string | null | undefined) =>
  (text ?? '')
    .normalize('NFD')
    .replaceAll(/\p{M}/gu, '')
    .replaceAll(/[‘’ʼ´`]/g, "'")
    .trim()
    .toLowerCase()
