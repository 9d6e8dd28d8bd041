import type { FastifyInstance } from 'fastify'
import type { Phone } from '../handset'
import files, { type StoredFile } from './files'
import { createLauncher } from './launch'
import { billServices, seedBills } from './matters/bills'
import { complaintServices, seedComplaints } from './matters/complaints'
import { decorationServices, seedDecorations } from './matters/decorations'
import { noticeServices, seedNotices } from './matters/notices'
import { parkingServices, seedCars } from './matters/parking'
import { releaseServices } from './matters/release'
import { seedVisits, visitServices } from './matters/visits'
import { checkServices, seedChecks } from './orders/checks'
import { maintenanceServices, seedMaintenance } from './orders/maintenance'
import { patrolServices } from './orders/patrols'
import { paymentChannel, Payments, paymentServices } from './orders/payment'
import { registrationServices } from './orders/registration'
import { seedOrders } from './orders/seed'
import { serviceTypeServices } from './orders/service-types'
import { workOrderServices } from './orders/work-orders'
import { accountServices } from './people/accounts'
import { Faces, faceServices } from './people/faces'
import { householdServices } from './people/household'
import { seedRelations } from './people/relations'
import { staffServices } from './people/staff'
import { deviceServices } from './places/devices'
import { houseServices } from './places/houses'
import { intercomServices } from './places/intercom'
import { projectServices } from './places/projects'
import { serve, useEnvelope } from './services'

/** One estate with everything that can change in it. */
export function createEstate() {
  const payments = new Payments()
  const orders = seedOrders(payments)
  return {
    ...createLauncher(),
    orders,
    payments,
    maintenance: seedMaintenance(orders),
    checks: seedChecks(orders),
    relations: seedRelations(),
    visits: seedVisits(),
    cars: seedCars(),
    decorations: seedDecorations(),
    complaints: seedComplaints(),
    bills: seedBills(),
    notices: seedNotices(),
    faces: new Faces(),
    happenings: { 'Pay the fee that is being collected': () => void payments.pay() },
    /** Uploaded files by their path below "/files/". */
    uploads: new Map<string, StoredFile>(),
  }
}

export type Estate = ReturnType<typeof createEstate>

/** Every service of the estate; a new feature adds its table here. */
export const services = {
  ...projectServices,
  ...houseServices,
  ...householdServices,
  ...accountServices,
  ...faceServices,
  ...intercomServices,
  ...visitServices,
  ...parkingServices,
  ...decorationServices,
  ...releaseServices,
  ...complaintServices,
  ...billServices,
  ...noticeServices,
  ...maintenanceServices,
  ...checkServices,
  ...staffServices,
  ...serviceTypeServices,
  ...deviceServices,
  ...workOrderServices,
  ...registrationServices,
  ...paymentServices,
  ...patrolServices,
}

export default async function estateCloud(
  app: FastifyInstance,
  { estate, phone }: { estate: Estate; phone: Phone },
) {
  phone.onPayment = (_provider, order) => void estate.payments.pay(String(order.outTradeNo))
  useEnvelope(app)
  serve(app, estate, services)
  await app.register(files, { estate })
  await app.register(paymentChannel, { estate })
}
