import type { ProductCatalogueEntry } from '../config/catalogue'
import type { UserInfo } from '../store/types'
import { call } from './call'

export const getUserBaseInfo = call<UserInfo>('GET', '/app/appuser/base-info')

export const getProductCommonConfig = call<ProductCatalogueEntry[]>('GET', '/device/v1/product/common/config')
