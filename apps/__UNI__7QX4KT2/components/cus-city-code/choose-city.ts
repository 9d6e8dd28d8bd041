import { askWith } from '@platform/ask'
import CusCityCode, { type CitySelection } from './cus-city-code.vue'

/** Lets the user choose a city, beginning with the one given. Resolves to nothing when none was confirmed. */
export const chooseCity = (cityData: Partial<CitySelection> = {}) =>
  askWith<CitySelection>(CusCityCode, 'onCityCodeChoose', { cityData })
