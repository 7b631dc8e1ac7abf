/** Letters that Unicode does not decompose into a plain letter and an accent. */
const plainLetters: Record<string, string> = {
  ł: 'l',
  ø: 'o',
  đ: 'd',
  ð: 'd',
  ı: 'i',
  ß: 'ss',
  æ: 'ae',
  œ: 'oe',
  þ: 'th',
}

/**
 * Normalises a text for searches: without accents, with plain apostrophes (phones insert curly ones), and without
 * surrounding spaces.
 */
export const plainText = (text: string | null | undefined) =>
  (text ?? '')
    .toLowerCase()
    .normalize('NFD')
    .replaceAll(/\p{M}/gu, '')
    .replaceAll(/[łøđðıßæœþ]/g, (letter) => plainLetters[letter] ?? letter)
    .replaceAll(/[‘’ʼ´`]/g, "'")
    .replaceAll(/\p{Zs}+/gu, ' ')
    .trim()
