/*
 * Maps the task routes to the shared Tasks object. Creating and changing go through store, which
 * asks for collisions first; the other routes work on the list or on remove directly.
 */
import type { DeviceTaskRecord } from '@home/api/task'
import type { Tasks } from '../tasks'
import { found, type Services } from './service'

/** Timers, delays and countdowns. A task that collides with others is not stored. */
export function taskServices(tasks: Tasks): Services {
  const find = (id: string) =>
    found(
      tasks.list.find(task => task.id === id),
      '任务',
    )
  // A collision is answered with YES and the tasks in the way, not with an error. PUT puts the
  // stored taskStatus before the body, so a body without one keeps it.
  function store(task: DeviceTaskRecord) {
    const conflictList = tasks.collisions(task)
    if (!conflictList.length) tasks.store(task)
    return { conflict: conflictList.length ? 'YES' : 'NO', conflictList }
  }

  return {
    'GET /scene/v1/task/list/by/:deviceId': ({ values }) =>
      tasks.list.filter(({ deviceId }) => deviceId === values.deviceId),

    'POST /scene/v1/task': ({ body }) => store(body),

    'PUT /scene/v1/task': ({ body }) => store({ taskStatus: find(body.id).taskStatus, ...body }),

    'PUT /scene/v1/task/status'({ values: { id, taskStatus } }) {
      find(id).taskStatus = taskStatus
    },

    'DELETE /scene/v1/task/delete/by/ids': ({ values }) => tasks.remove(values.ids),

    'DELETE /scene/v1/task/:id': ({ values }) => tasks.remove([find(values.id).id]),
  }
}
