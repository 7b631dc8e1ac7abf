/*
 * Turns a country and its administrative code into a state's abbreviation and name. Numeric codes
 * go through the tables here, and codes of two or three capitals pass unchanged. The result is
 * then looked up among the regions of the countries catalogue; without a match there, it also
 * serves as the name, as for Bavaria.
 */
import { countries } from '../records/catalogues/countries'

interface Region {
  stateCode: string
  stateName: string
}

/** For these countries the list has numbers as regions. This table has their usual abbreviations or names. */
const numbered: Record<string, string> = {
  CA: 'AB, BC, MB, NB, NL, , NS, ON, PE, QC, SK, YT, NT, NU',
  AU: 'ACT, NSW, NT, QLD, SA, TAS, VIC, WA',
  DE: `Baden-Württemberg, Bavaria, Bremen, Hamburg, Hesse, Lower Saxony, North Rhine-Westphalia, Rhineland-Palatinate,
    Saarland, Schleswig-Holstein, Brandenburg, Mecklenburg-Vorpommern, Saxony, Saxony-Anhalt, Thuringia, Berlin`,
  IT: `Abruzzo, Basilicata, Calabria, Campania, Emilia-Romagna, Friuli-Venezia Giulia, Lazio, Liguria, Lombardy,
    Marche, Molise, Piedmont, Apulia, Sardinia, Sicily, Tuscany, Trentino-South Tyrol, Umbria, Aosta Valley, Veneto`,
}

const french: Record<string, string> = {
  11: 'Île-de-France', 24: 'Centre-Val de Loire', 27: 'Bourgogne-Franche-Comté', 28: 'Normandy', 32: 'Hauts-de-France',
  44: 'Grand Est', 52: 'Pays de la Loire', 53: 'Brittany', 75: 'Nouvelle-Aquitaine', 76: 'Occitanie',
  84: 'Auvergne-Rhône-Alpes', 93: 'Provence-Alpes-Côte d’Azur', 94: 'Corsica',
} // prettier-ignore

/** Empty if the number of the region is unknown. */
export function regionOf(country: string, adminCode: string): Region {
  const letters = /^[A-Z]{2,3}$/.test(adminCode) ? adminCode : ''
  // The number is a position from 1, so entries must keep their places: CA with "08" reads index
  // 7, ON, which then becomes Ontario. Letters give NaN, hence undefined, and fall through to
  // `letters`.
  const named = country === 'FR' ? french[adminCode] : numbered[country]?.split(/,\s+/)[Number(adminCode) - 1]
  const stateCode = named ?? letters
  const known = countries.find(({ countryid }) => countryid === country)?.regions
  return { stateCode, stateName: known?.find(({ abbr }) => abbr === stateCode)?.regionname ?? stateCode }
}
