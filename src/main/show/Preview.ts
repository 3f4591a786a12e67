import { failure } from '../../i18n/said.ts';
import type { ItemDraft, ServiceItem } from '../../shared/library/serviceItems.ts';
import type { Theme } from '../../shared/library/themes.ts';
import { type PicturePlacement, pictureIdOf, withPlacement } from '../../shared/show/picturePlacement.ts';
import { followed, positionAt } from '../../shared/show/positions.ts';
import type { ResolvedItem, ShowPosition, ShowState } from '../../shared/show/showState.ts';
import { type Ticket, Tickets } from '../base/Tickets.ts';
import type { Resolver } from './Resolver.ts';

export interface PreviewNeeds {
  resolver: Resolver;
  /** Of the open service, in their order. */
  serviceItems(): ServiceItem[];
  /** After each change of the show's state. */
  onChange(): void;
}

/** What the operator lines up, with the themes and pictures that he is still working on. */
export class Preview {
  readonly #needs: PreviewNeeds;
  #position: ShowPosition | null = null;
  /** What stands there, without the place that its picture has in Preview only. */
  #item: ItemDraft | null = null;
  readonly #wishes = new Tickets();
  /** Something else is on its way here. */
  #isWaiting = false;
  readonly #redraws = new Tickets();
  /** With definitions that are not saved yet, by id. */
  readonly #drafts = new Map<string, Theme>();
  /** Pictures keep their new places while other items stand here. */
  readonly #placements = new Map<string, PicturePlacement>();

  constructor(needs: PreviewNeeds) {
    this.#needs = needs;
  }

  get position(): ShowPosition | null {
    return this.#position;
  }

  get isWaiting(): boolean {
    return this.#isWaiting;
  }

  state(): Pick<ShowState, 'preview' | 'stagedPicture'> {
    const { item, serviceItemId } = this.#position ?? {};
    const staged = item && this.#placements.has(pictureIdOf(item.item, serviceItemId));
    return { preview: this.#position, ...(staged && { stagedPicture: true }) };
  }

  /** Lapses when the operator asks for something else here; what he asked for before counts too, until it is there. */
  ticket(): Ticket {
    return this.#isWaiting ? () => false : this.#wishes.share();
  }

  /** The answer lapses when the operator asks for something else here. */
  async show(item: ItemDraft, serviceItemId: string | null, index: number): Promise<Ticket> {
    const wanted = this.#wishes.take();
    this.#isWaiting = true;
    const upToDate = this.#redraws.share();
    const resolved = await this.#resolve(item, serviceItemId);
    if (!wanted()) return wanted;
    this.#isWaiting = false;
    this.#item = item;
    this.#position = positionAt(resolved, index, serviceItemId);
    this.#needs.onChange();
    if (!upToDate()) await this.redraw();
    return wanted;
  }

  select(index: number): void {
    if (!this.#position) return;
    this.#wishes.take();
    this.#isWaiting = false;
    this.#position = positionAt(this.#position.item, index, this.#position.serviceItemId);
    this.#needs.onChange();
  }

  /** After a change of the item or its looks. The slide stays, also when the operator chooses another one meanwhile. */
  async redraw(): Promise<void> {
    const newest = this.#redraws.take();
    const before = this.#position;
    if (!before) return;
    const { serviceItemId } = before;
    const item = serviceItemId === null ? this.#item : this.#needs.serviceItems().find(({ id }) => id === serviceItemId);
    const resolved = item ? await this.#resolve(item, serviceItemId) : null;
    const now = this.#position;
    if (!newest() || !now || now.item.item.id !== before.item.item.id) return;
    this.#position = resolved && followed(now, resolved);
    this.#needs.onChange();
  }

  /** Shows a theme as it is being designed; null shows it as it is saved. */
  draftTheme(id: string, draft: Theme | null): Promise<void> {
    if (draft) this.#drafts.set(id, draft);
    else this.#drafts.delete(id);
    return this.redraw();
  }

  /** Shows every theme as it is saved. */
  async endDrafts(): Promise<void> {
    if (this.#drafts.size === 0) return;
    this.#drafts.clear();
    await this.redraw();
  }

  /** Null puts the picture back to where it was. One that is no longer here, when `pictureId` names it, stays as it is. */
  async placePicture(placement: PicturePlacement | null, pictureId?: string): Promise<void> {
    const { item, serviceItemId } = this.#position ?? {};
    const key = item && pictureIdOf(item.item, serviceItemId);
    if (pictureId !== undefined && pictureId !== key) return;
    if (!item || key === undefined) throw failure('errors.nothingInPreview');
    if (item.mediaKind !== 'image') throw failure('errors.notAPicture');
    if (placement) this.#placements.set(key, placement);
    else this.#placements.delete(key);
    await this.redraw();
  }

  /** An item goes live, and the new place of its picture with it: that is its own from then on. */
  handOver(item: ItemDraft, serviceItemId: string | null): { placed: ItemDraft; isNew: boolean } {
    const key = pictureIdOf(item, serviceItemId);
    const placed = withPlacement(item, this.#placements.get(key) ?? null);
    if (this.#item?.id === item.id) this.#item = placed;
    return { placed, isNew: this.#placements.delete(key) };
  }

  #resolve(item: ItemDraft, serviceItemId: string | null): Promise<ResolvedItem> {
    const placement = this.#placements.get(pictureIdOf(item, serviceItemId)) ?? null;
    return this.#needs.resolver.withThemes(this.#drafts).resolve(withPlacement(item, placement));
  }
}
