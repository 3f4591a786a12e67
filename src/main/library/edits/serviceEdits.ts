import { randomUUID } from 'node:crypto';
import { isDeepStrictEqual } from 'node:util';
import { failure, later } from '../../../i18n/said.ts';
import type { ServicePatch } from '../../../shared/library/services.ts';
import type { ServicesRepo } from '../records/ServicesRepo.ts';
import type { History } from './History.ts';
import { recordStep } from './recordStep.ts';

export interface ServiceEditsNeeds {
  history: History;
  services: ServicesRepo;
  /**
   * Stores which service is open; null is the first of the list. Called within a step, which may still fail: what follows from it
   * starts with the history's `onChange`.
   */
  openService(id: string | null): void;
}

export const serviceEdits = ({ history, services, openService }: ServiceEditsNeeds) => ({
  /** Opens it and answers its id. Undone, the service `openId` is open again. */
  createService(title: string, openId: string | null): string {
    const id = randomUUID();
    history.perform({
      label: later('history.newService', { name: title }),
      apply() {
        services.put({ id, title, scheduledFor: null });
        openService(id);
      },
      revert() {
        services.remove(id);
        openService(openId);
      },
    });
    return id;
  },

  renameService(id: string, title: string): void {
    const service = services.get(id);
    if (!service || title === service.title) return;
    const label = later('history.rename', { name: service.title });
    history.perform({ label, ...recordStep(services, id, service, { ...service, title }) });
  },

  updateService(id: string, patch: ServicePatch): void {
    const before = services.get(id);
    if (!before) throw failure('errors.serviceGone');
    const after = { ...before, ...patch };
    if (isDeepStrictEqual(after, before)) return;
    const label = later(after.title === before.title ? 'history.change' : 'history.rename', { name: before.title });
    history.perform({ label, ...recordStep(services, id, before, after) });
  },

  /** Opens the service `nextId` in its place. Undone, it is open itself. */
  removeService(id: string, nextId: string | null): void {
    const service = services.get(id);
    if (!service) return;
    const items = services.items(id);
    history.perform({
      label: later('history.delete', { name: service.title }),
      apply() {
        services.remove(id);
        openService(nextId);
      },
      revert() {
        services.put(service);
        services.setItems(id, items);
        openService(id);
      },
    });
  },
});
