import { failure } from '../../i18n/said.ts';
import { cleanAttachments } from './cleanItem.ts';
import { cleanLines, cleanText, partOf } from './cleaning.ts';
import type { Attachment } from './serviceItems.ts';
import { isTimeOfDay } from './serviceTimes.ts';

/** The plan of one worship service; its items are stored apart. */
export interface Service {
  id: string;
  title: string;
  /** Begins with the date: "2025-03-09". */
  scheduledFor: string | null;
  /** "9:30" */
  startsAt: string | null;
  notes: string;
  attachments: Attachment[];
  /** Set on the copy of a master service that a campus runs. */
  campusId: string | null;
  masterId: string | null;
  /** The state of the master service that the copy follows. */
  masterRev: number | null;
}

export interface ServiceSummary extends Pick<Service, 'id' | 'title' | 'scheduledFor' | 'campusId' | 'masterId'> {
  itemCount: number;
}

export type ServicePatch = Partial<Pick<Service, 'title' | 'scheduledFor' | 'startsAt' | 'notes' | 'attachments'>>;

/** What the operator changes of a service: the fields that are given, and a time only when it is one. */
export function cleanServicePatch(value: unknown): ServicePatch {
  const given = partOf(value);
  const patch: ServicePatch = {};
  if (given.title !== undefined) {
    patch.title = cleanText(given.title, 120);
    if (!patch.title) throw failure('errors.serviceNeedsTitle');
  }
  if (given.scheduledFor !== undefined) {
    const date = cleanText(given.scheduledFor, 40);
    patch.scheduledFor = /^\d{4}-\d{2}-\d{2}/.test(date) ? date : null;
  }
  const time = cleanText(given.startsAt, 5);
  if (given.startsAt === null || given.startsAt === '') patch.startsAt = null;
  else if (isTimeOfDay(time)) patch.startsAt = time;
  if (given.notes !== undefined) patch.notes = cleanLines(given.notes, 20_000);
  if (given.attachments !== undefined) patch.attachments = cleanAttachments(given.attachments);
  return patch;
}
