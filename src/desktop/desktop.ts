import type { IncomingHttpHeaders } from 'node:http';
import type { Socket } from 'node:net';
import type { Claim } from './claimFolder.ts';

export type Off = () => void;
export interface Emits<E extends { [K in keyof E]: unknown[] }> {
  on<K extends keyof E>(event: K, listener: (...about: E[K]) => void): Off;
}
export interface Size {
  width: number;
  height: number;
}
export interface Rect extends Size {
  x: number;
  y: number;
}

/** Places and sizes are in the desktop's own units, those in which windows are placed. */
export interface Display {
  /** Means the same display after a restart and after it was unplugged. */
  id: number;
  /** Empty where the system has no name for it. */
  label: string;
  bounds: Rect;
  scaleFactor: number;
  primary: boolean;
}

export interface DesktopStart {
  /** Null when nobody else may start on the folder, or somebody has it already. */
  claim: Claim | null;
  /** The data folder; the browser keeps its own folder in it. */
  folder: string;
  /** The folder of the built pages. */
  pages: string;
  /** The folder of the shell's own built pages and its start script. */
  shell: string;
  crashes: string;
  /** A script file. It runs before the scripts of every own page and finds its `PageLink` as `pageLink`. */
  bridge: string;
  /** As this process was started with it; `relaunch` hands it on. */
  environment: NodeJS.ProcessEnv;
  /** For the browser's command line, each with its dashes. */
  switches: string[];
  /** Leaves the windows as a developer needs them, with their tools. */
  development: boolean;
  log(level: 'info' | 'warn' | 'error', line: string): void;
  /** After `quit`, when every window is closed and the browser has ended. */
  onEnd(): void;
}

export type DesktopEvents = {
  displays: [kind: 'added' | 'removed' | 'changed', display: Display, changed: string[]];
  /** For the log. The address is that of the page that was shown, null for a helper of the browser. */
  processGone: [kind: string, reason: string, exitCode: number, address: string | null];
  /** The computer woke from sleep. */
  resumed: [];
  /** Soon after the start, or when the operator has opened his key ring: `protect` and `reveal` work from now on. */
  unlocked: [];
};

/**
 * The machine as the program sees it: windows, displays, pages and their messages. No event fires inside the call that causes it,
 * and a call on a closed window or a dead page does nothing.
 */
export interface Desktop extends Emits<DesktopEvents> {
  /** In the system's order. */
  displays(): Display[];
  /** Whether this display has been here, now or earlier. */
  knowsDisplay(id: number): boolean;
  openStudio(window: StudioOptions): StudioWindow;
  openOutput(window: OutputOptions): OutputWindow;
  /** The same page once more, in a browser that another process has: its pictures go elsewhere. It is first shown by `reload`. */
  openFeed(feed: FeedOptions): FeedPage;
  /** Answers the calls that pages make on this channel; a failure reaches the page with its own words. */
  onCall(channel: string, answer: (from: Page, ...args: unknown[]) => unknown): Off;
  onMessage(channel: string, take: (from: Page, ...args: unknown[]) => void): Off;
  /**
   * A token, by which this page may soon open one socket for pictures. Nobody has answered it when `take` gets it, so that it can be handed
   * to another process: pictures do not come through this one.
   */
  expectPictures(page: Page, take: (asked: AskedSocket) => void): string;
  /** Answers for every `orv-media://` address that a page shows. Without it they are not found. */
  serveMedia(answer: (url: string, range: string | null) => Promise<Response>): void;
  /** The place of the chosen button. Works before the studio exists and while its page is dead. */
  ask(question: Question): Promise<number>;
  /** Their paths; none when the operator cancels, and when there is no studio page to ask him in. */
  chooseFiles(choice: FileChoice): Promise<string[]>;
  /** Null when he cancels. He may make a new one. */
  chooseFolder(choice: FolderChoice): Promise<string | null>;
  /** Where a file is to be written; he has agreed when one is there already. */
  chooseSaveFile(choice: SaveChoice): Promise<string | null>;
  /** In the system's own program for it. These three answer the system's problem in its words, null when it worked. */
  openAddress(address: string): Promise<string | null>;
  openFolder(path: string): Promise<string | null>;
  /** Chosen in the system's file manager. */
  showFile(path: string): Promise<string | null>;
  /** Above the studio's page, for the mouse and for who looks for a key. */
  setMenu(menu: MenuEntry[]): void;
  /** What the studio is told when it asks whether the system is dark. */
  setTheme(theme: Theme): void;
  graphics(): Promise<GraphicsReport>;
  /** Without one the processor plays it, several times slower than it draws a plain canvas. */
  readonly hasGraphicsCard: boolean;
  /** So that only this user account can read it; null where it cannot be protected, or not yet. */
  protect(text: string): Uint8Array | null;
  /** Null when another account made it, and until the key ring is open. */
  reveal(secret: Uint8Array): string | null;
  /** What a child process inherits: everything but the keys of outside services. */
  childEnvironment(): Record<string, string>;
  /** In order of registration. One may hold the quitting and call `quit` again later: then all run again. */
  beforeQuit(listener: () => 'hold' | undefined): Off;
  quit(): void;
  /** The program starts again when this process has ended; call `quit` as well. */
  relaunch(): void;
}

/** A web socket before it is opened. */
export interface AskedSocket {
  socket: Socket;
  /** What it was asked for with. */
  headers: IncomingHttpHeaders;
}

export interface StudioOptions {
  page: PageFile;
  title: string;
  size: Size;
  least: Size;
  /** The operator wants to close the window. Asked once, however often he tries meanwhile. */
  mayClose(): Promise<boolean>;
}

export interface OutputOptions {
  /** Letters, digits and hyphens. */
  id: string;
  title: string;
  /** A framed window without a place goes where the system puts it. */
  place: { fullScreenOn: number } | { size: Size; at: { x: number; y: number } | null };
}

export interface FeedOptions {
  /** Of the output. */
  id: string;
  page: PageFile;
  /** Shows the page, for the first time or afresh. */
  load(start: FeedStart): void;
  /** Ends it by force; `hear` is told. */
  end(): void;
}

/** By this a browser of another process finds the page, and the page this one. */
export interface FeedStart {
  address: string;
  /** Where the names of all pages lead. */
  port: number;
  /** Runs before the page's own scripts. */
  script: string;
}

/** What becomes of the page in that browser. */
export type FeedNews =
  | { kind: 'told'; about: string }
  | { kind: 'loaded' }
  | { kind: 'failed'; problem: string }
  | { kind: 'gone'; reason: EndReason };

export interface FeedPage extends Page {
  hear(news: FeedNews): void;
  /** Nothing of it is heard any more. */
  close(): void;
}

export interface Question {
  kind: 'question' | 'warning' | 'error';
  title: string;
  message: string;
  detail?: string;
  buttons: string[];
  /** The place of the button that has the focus, and of the one that Escape means. */
  preset: number;
  dismissed: number;
}

export interface FileChoice {
  /** For a system that shows it. */
  title: string;
  filters: FileFilter[];
  several: boolean;
}

export interface FileFilter {
  name: string;
  /** Without their dots; `*` is any file. */
  endings: readonly string[];
}

export interface FolderChoice {
  title: string;
  /** Null: the user's own folder. */
  start: string | null;
  words: FolderWords;
}

export interface SaveChoice extends FolderChoice {
  name: string;
  /** Without its dot; a name that lacks it gets it. */
  ending: string;
}

/** What stands on the buttons, in the operator's language. */
export interface FolderWords {
  above: string;
  newFolder: string;
  choose: string;
  cancel: string;
  fileName: string;
  save: string;
  /** A question that the name of the file stands before. */
  exists: string;
  replace: string;
}

export type MenuEntry = 'line' | MenuItem;

export interface MenuItem {
  label: string;
  /** Shown only, as `Ctrl+Shift+U`: the page serves its keys itself. */
  keys?: string;
  enabled?: boolean;
  /** What the shell does itself, with keys of its own. */
  role?: MenuRole;
  run?(): void;
  entries?: MenuEntry[];
}

export type MenuRole =
  | 'quit'
  | 'cut'
  | 'copy'
  | 'paste'
  | 'selectAll'
  | 'resetZoom'
  | 'zoomIn'
  | 'zoomOut'
  | 'fullScreen'
  | 'reload'
  | 'developerTools';

export type Theme = 'dark' | 'light' | 'system';

export interface GraphicsReport {
  /** In the browser's own words, as `enabled` and `disabled_software`. */
  compositing: string;
  webgl: string;
  videoDecode: string;
  adapters: number;
  renderer: string | null;
}

export type WindowEvents = {
  /** The first picture is there; once. */
  shown: [];
  moved: [];
  resized: [];
  minimised: [];
  restored: [];
  closed: [by: 'operator' | 'program' | 'display'];
};

export interface ShellWindow extends Emits<WindowEvents> {
  readonly alive: boolean;
  bounds(): Rect;
  /** Asks nobody. */
  close(): void;
}

export interface StudioWindow extends ShellWindow {
  readonly page: Page;
  /** The display that holds most of it. */
  displayId(): number;
}

export interface OutputWindow extends ShellWindow {
  setTitle(title: string): void;
  /** Always a new page, over the held picture; the page before it is gone at once. */
  load(page: PageFile): Page;
  /** What the audience sees, within half a second or null; also while the page hangs. */
  capture(): Promise<Picture | null>;
  /** Answers when it lies under the page. False: the same one did so already. */
  hold(picture: Picture): Promise<boolean>;
}

export interface Picture extends Size {
  jpeg: Uint8Array;
}

/** `outputs/index.html` with `{ output: id }`. */
export interface PageFile {
  file: string;
  query: Record<string, string>;
}

export type EndReason = 'crashed' | 'killed' | 'oom' | 'launch-failed' | 'integrity-failure' | 'memory-eviction';

export type PageEvents = {
  /** After every load, a reload too. */
  loaded: [];
  failed: [problem: string];
  /** Never for a page that was closed or replaced. */
  gone: [reason: EndReason, exitCode: number];
  /** Its document has ended, for whatever reason: also by a reload, or because the page was closed or replaced. */
  left: [];
  hung: [];
  answering: [];
};

export interface Page extends Emits<PageEvents> {
  /** Outlives a reload. */
  readonly id: number;
  readonly address: string;
  readonly alive: boolean;
  /** Lost when the page is dead or still loading: a page asks for its state when it starts. */
  send(channel: string, ...values: unknown[]): void;
  reload(): void;
  /** By force; `gone` follows. */
  end(): void;
}

/** Where a window belongs; without `at` the system finds a place for it. */
export interface Area {
  size: Size;
  at: { x: number; y: number } | null;
}
