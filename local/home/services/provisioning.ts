import { makeDevice } from '../tables/seed'
import { catalogue } from '../tables/products'
import { pictureUrl } from '../records'
import type { NewGateway } from '../network/new-gateway'
import type { Services } from './service'

const groups = {
  网关中控: ['GW00', 'GW02', 'IR00'],
  开关照明: ['SP01', 'SP02'],
  安防传感: ['SS01', 'SS02', 'SS03'],
}

/** The catalogue for adding devices, and the registration of a new gateway. */
export const provisioningServices = (newGateway: NewGateway): Services => ({
  'GET /device/v1/app/product/category/list': ({ world }) => ({
    records: Object.entries(groups).map(([label, codes], id) => ({
      id: String(id),
      label,
      children: codes.flatMap(code => {
        const product = catalogue.find(({ categoryCode }) => categoryCode === code)
        if (!product) return []
        const icon = pictureUrl(makeDevice(world, world.families[0]!, product))
        return { value: code, label: product.label, icon, categoryCode: code }
      }),
    })),
  }),

  'GET /device/v1/app/product/page': ({ world, values }) => ({
    records: catalogue
      .filter(({ categoryCode }) => categoryCode === values.category)
      .map(product => ({
        productId: product.productId,
        name: product.label,
        icon: makeDevice(world, world.families[0]!, product).picture,
        categoryCode: product.categoryCode,
        customerCode: '0ZV',
      })),
  }),

  'POST /device/v1/gateway/register': ({ values }) => newGateway.register(values),
})
