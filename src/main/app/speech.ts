import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import type { AiCalls } from '../../bridge/calls/ai.ts';
import type { Answers } from '../../bridge/calls.ts';
import { SPEECH_MODEL_KINDS, type SpeechModelKind } from '../../shared/listening/speechModels.ts';
import type { AiStatus } from '../../shared/listening/status.ts';
import { modelOffer } from '../../shared/listening/whisperModels.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { speechModelFolder } from '../base/serviceAddresses.ts';
import { locateModel, type ModelDirs } from '../listening/speech/locateModel.ts';
import type { ModelDownloaderNeeds } from '../listening/speech/ModelDownloader.ts';
import type { SpeechModel } from '../listening/speech/SpeechModel.ts';
import type { WhisperEngineNeeds } from '../listening/speech/WhisperEngine.ts';
import type { Parts } from './parts.ts';
import { ownProcess } from './thread.ts';

/** A large model takes its time to load from a slow disk, and for a long sentence on a slow computer. */
const SILENT_MS = 120_000;

const modelDirs = ({ folder, application }: Pick<Parts, 'folder' | 'application'>): ModelDirs => ({
  downloaded: join(folder, 'models/whisper'),
  bundled: join(application, 'resources/ai/whisper'),
});

const locate = (parts: Parts, kind: SpeechModelKind) => locateModel(kind, modelDirs(parts), parts.speechModels);

export const whisperEngineNeeds = (parts: Parts): WhisperEngineNeeds => ({
  clock: parts.clock,
  log: parts.log,
  models: parts.speechModels,
  locate: (kind) => locate(parts, kind)?.path ?? null,
  open: () => ownProcess<SpeechModel>(parts, 'speech', SILENT_MS),
  onStatus: () => parts.publish('ai'),
});

export const modelDownloaderNeeds = (parts: Parts): ModelDownloaderNeeds => ({
  clock: parts.clock,
  log: parts.log,
  models: parts.speechModels,
  dir: modelDirs(parts).downloaded,
  url: (kind) => speechModelFolder(parts.environment) + parts.speechModels[kind].file,
  onChange: () => parts.publish('ai'),
  onInstalled: () => parts.speech.refresh(),
});

type ModelCalls = Pick<AiCalls, Extract<keyof AiCalls, `ai.${string}Model${string}`>>;

export const speechModelAnswers = (parts: Parts): Answers<ModelCalls> => ({
  'ai.downloadModel': (given) => {
    const kind = modelKind(given);
    parts.dismissedModels.delete(kind);
    parts.log.inBackground('Downloading a speech model', parts.modelDownloader.download(kind));
  },
  'ai.cancelModel': (kind) => parts.modelDownloader.cancel(modelKind(kind)),
  'ai.removeModel': (given) => {
    const kind = modelKind(given);
    return parts.speech.without(kind, () => parts.modelDownloader.remove(kind));
  },
  'ai.dismissModelOffer': (kind) => {
    parts.dismissedModels.add(modelKind(kind));
    parts.publish('ai');
  },
  'ai.showModelsFolder': async () => {
    const { downloaded } = modelDirs(parts);
    const problem = await mkdir(downloaded, { recursive: true }).then(() => parts.desktop.openFolder(downloaded), reasonOf);
    if (problem !== null) parts.log.warn(`Opening the speech models folder: ${problem}`);
  },
});

function modelKind(value: unknown): SpeechModelKind {
  const kind = SPEECH_MODEL_KINDS.find((known) => known === value);
  if (!kind) throw new Error('Unknown speech model');
  return kind;
}

export function speechModelsState(parts: Parts): Pick<AiStatus, 'models' | 'modelOffer' | 'modelsFolder'> {
  const { settings, modelDownloader, speechModels: models, dismissedModels: dismissed } = parts;
  const where = (kind: SpeechModelKind) => locate(parts, kind)?.where ?? null;
  return {
    models: SPEECH_MODEL_KINDS.map((kind) => {
      const { name, size } = models[kind];
      return { kind, name, size, where: where(kind), download: modelDownloader.state(kind) };
    }),
    modelOffer: modelOffer({
      models,
      choice: settings.get('ai.model'),
      isListening: settings.get('ai.listen') || settings.get('ai.captions') || settings.get('ai.follow'),
      isHere: (kind) => where(kind) !== null,
      isDownloading: (kind) => modelDownloader.busy(kind),
      dismissed,
    }),
    modelsFolder: modelDirs(parts).downloaded,
  };
}
