import type { BusGroup, BusRouting } from '#model/screens/output-records'

/** Whether a group of the picture reaches the screens of this tag; without a tag everything does. */
export const reaches = (routing: Partial<BusRouting> | undefined, group: BusGroup, tag?: string): boolean =>
  !tag || routing?.[group]?.[tag] !== false
