import type { MqttAccount } from '../utils/bluetooth/frames'
import { call } from './call'

export interface ProductCategory {
  value: string
  label: string
  /** Address of a picture. */
  icon: string
  categoryCode: string
}

export interface CategoryGroup {
  id: string
  label: string
  children: ProductCategory[]
}

export interface Product {
  productId: string
  name: string
  /** Path of a picture on the file server. */
  icon: string
  categoryCode: string
  customerCode: string
}

interface Records<Entry> {
  records: Entry[]
}

export const getProductCategories = call<Records<CategoryGroup>>('GET /device/v1/app/product/category/list', {
  empty: { records: [{ children: [] }] },
})

export const getProducts = call<Records<Product>, { category: string; size: number; current: number }>(
  'GET /device/v1/app/product/page',
  { empty: { records: [] } },
)

/** Makes a new gateway known to the cloud, which gives it an account of its own at the broker. */
export const registerGateway = call<MqttAccount, { spaceId?: string; productId: string; deviceUuid: string }>(
  'POST /device/v1/gateway/register',
)
